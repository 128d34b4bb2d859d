import { resolve } from 'node:path';
import { build } from 'vite';

const FOLDER = resolve('node_modules/.cache/ktx-tv/bench');
const PAGE = 'scripts/benchPlayers.html';
const ROUNDS = 40;

/** The engines of the web player, with the streaming format for measuring each of them. */
const engines = { dash: 'dash', shaka: 'dash', hls: 'hls' };

/**
 * Measures the time to the first frame for each engine, in the web player and alone on a page. All take
 * turns, so that a change in the machine's speed affects each of them.
 */
export async function timePlayers(browser, { startDemo, createStreamUrls }) {
  const options = { outDir: FOLDER, emptyOutDir: true, rolldownOptions: { input: PAGE } };
  await build({ logLevel: 'error', build: options });
  const demo = await startDemo({ root: FOLDER });
  const streamUrl = createStreamUrls(demo);

  async function open(name, variant) {
    const page = await browser.newPage();
    await page.goto(`${demo.address}/${PAGE}`);
    const begin = await page.evaluateHandle(
      ([name, variant]) => bench[variant](name),
      [name, variant],
    );
    const url = streamUrl('film', engines[name]);
    const time = () => begin.evaluate((begin, url) => bench.timeFirstFrame(begin, url), url);
    // Don't count the first run, which also loads the code.
    await time();
    return { time, times: [], close: () => page.close() };
  }
  const variants = [];
  for (const name of Object.keys(engines)) {
    for (const variant of ['playerWith', 'engineAlone']) variants.push(await open(name, variant));
  }
  for (let round = 0; round < ROUNDS; round++) {
    // Reverse the order in every other round: a heavy engine slows down the measurement after it.
    for (const { time, times } of round % 2 ? variants : variants.toReversed())
      times.push(await time());
  }
  await Promise.all(variants.map(({ close }) => close()));
  await demo.close();
  return Object.keys(engines).map((name, index) => {
    const [inPlayer, alone] = variants.slice(2 * index).map(({ times }) => times);
    return { name, inPlayer, alone };
  });
}
