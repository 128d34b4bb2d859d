import { gzipSync } from 'node:zlib';

/**
 * Time after which the client counts as stuck without a script, in milliseconds. Long enough for a start
 * on a busy machine.
 */
const STUCK_AFTER_MS = 30_000;

/**
 * Starts the client in a new browser session, in which the script `withheld` never arrives. Returns the
 * URLs of all scripts that it requests until a control has the focus, or undefined if it gets stuck.
 */
async function loadFirstScreen(browser, address, withheld) {
  const context = await browser.newContext({ viewport: { width: 1920, height: 1080 } });
  const page = await context.newPage();
  const scripts = new Set();
  page.on('request', (request) => {
    if (request.resourceType() === 'script') scripts.add(request.url());
  });
  if (withheld) await page.route(withheld, () => {});
  // Don't wait until the page is loaded: without the script, it never is.
  await page.goto(address, { waitUntil: 'commit' });
  const focused = page.waitForSelector('[data-focus-key]:focus', { timeout: STUCK_AFTER_MS });
  const isStuck = await focused.then(
    () => false,
    () => true,
  );
  await context.close();
  return isStuck ? undefined : scripts;
}

/**
 * Returns the compressed size of the scripts that the first screen needs, in KB. The client loads others
 * soon afterwards. They don't count, even if they arrive before the first screen on a busy machine.
 */
export async function measureScripts(browser, address) {
  const scripts = await loadFirstScreen(browser, address);
  if (!scripts) throw new Error('The client displays no first screen');
  const sizes = await Promise.all(
    [...scripts].map(async (script) => {
      if (await loadFirstScreen(browser, address, script)) return 0;
      return gzipSync(await (await fetch(script)).text()).length;
    }),
  );
  return sizes.reduce((sum, size) => sum + size, 0) / 1024;
}
