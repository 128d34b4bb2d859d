import type { Request, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/** Returns the code that renders pictures with these properties, one below the other. */
const show = (pictures: object | object[], component = 'Picture') => `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { ${component} } = await import('/src/platform/${component}.tsx');
  globalThis.root?.unmount();
  document.body.innerHTML = '<div></div>';
  globalThis.failures = 0;
  globalThis.root = ReactDOM.createRoot(document.body.firstChild);
  root.render(
    ${JSON.stringify([pictures].flat())}.map((props, key) =>
      React.createElement(${component}, { key, onError: () => failures++, style: { width: 376, height: 210 }, ...props }),
    ),
  );
})()`;

test.each([
  ['fails', '/none.png'],
  ['has no address', ''],
])('if a picture %s, only its placeholder is visible', async (_, source) => {
  const { page } = await openModules();
  const placeholder = '/src/assets/images/profile-placeholder-red.png';
  await page.route('**/none.png', (route) => route.abort());
  const look = async () => (await page.screenshot()).toString('base64');
  await runInPage(page, show({ source: placeholder }));
  await page.waitForFunction(() => document.querySelector('img')?.naturalWidth);
  const wanted = await look();
  await runInPage(page, show({ source, placeholder }));
  await expect.poll(async () => (await look()) === wanted).toBe(true);
});

test.each([
  ['while the device was online', false, 1],
  ['without a network', true, 0],
])('a picture that failed %s is loaded again automatically', async (_, isOffline, failures) => {
  const { page, context } = await openModules();
  const picture = '/src/assets/images/profile-placeholder-red.png';
  // Load the modules before the device goes offline.
  await runInPage(page, show({ source: picture }));
  let isThere = false;
  await page.route('**/late.png', (route) =>
    isThere
      ? route.continue({ url: route.request().url().replace('/late.png', picture) })
      : route.abort(),
  );
  await context.setOffline(isOffline);
  await runInPage(page, show({ source: '/late.png', placeholder: picture }));
  await page.waitForFunction(() => document.querySelector('img')?.style.content);
  isThere = true;
  await context.setOffline(false);
  await page.waitForFunction(() => {
    const image = document.querySelector('img');
    return image?.naturalWidth && !image.style.content;
  });
  expect(await page.evaluate('failures')).toBe(failures);
});

test('on a slow line, visible pictures load before the others', async () => {
  const { page } = await openModules();
  const nameOf = (request: Request) => request.url().split('/').at(-1) ?? '';
  const routes = new Map<string, Route>();
  await page.route('**/slow/*', (route) => void routes.set(nameOf(route.request()), route));
  // The small pictures fill the first screen, and each of the others a further one.
  const small = Array.from({ length: 8 }, (_, index) => `small-${index}`);
  const toPicture = (name: string) => ({
    source: `/slow/${name}`,
    style: { height: name.startsWith('small') ? 150 : 1200 },
  });
  // Load a picture first: it shows that the host uses HTTP/1.
  await runInPage(page, show({ source: '/src/assets/images/profile-placeholder-red.png' }));
  await page.waitForFunction(() => document.querySelector('img')?.naturalWidth);
  await runInPage(page, show([...small, 'second', 'third'].map(toPicture)));
  await expect.poll(() => routes.size).toBe(10);

  const cancelled: string[] = [];
  page.on('requestfailed', (request) => cancelled.push(nameOf(request)));
  await expect.poll(() => cancelled).toEqual(['second', 'third']);
  const requested: string[] = [];
  page.on('request', (request) => requested.push(nameOf(request)));
  await page.evaluate(() => {
    document.querySelector('div')?.style.setProperty('transform', 'translateY(-1300px)');
  });
  // The browser loads six pictures at the same time. These aren't cancelled.
  await expect.poll(() => cancelled.slice(2)).toEqual(['small-6', 'small-7']);
  expect(requested).toEqual(['second']);
  await routes.get('second')?.fulfill({
    contentType: 'image/svg+xml',
    body: '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"/>',
  });
  await expect.poll(() => requested).toEqual(['second', 'third', 'small-7', 'small-6']);
});

test('an icon is white, whether its host allows other pages to use it as a mask or not', async () => {
  const { page } = await openModules();
  const shape = '<path fill="red" d="M2 2H20V20H2z"/><path fill="blue" d="M8 8H16V16H8z"/>';
  const body = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20">${shape}</svg>`;
  const looks: string[] = [];
  for (const allowedOrigin of ['*', 'https://another.example']) {
    const headers = { 'access-control-allow-origin': allowedOrigin };
    await page.unrouteAll();
    await page.route('https://icons.example/*', (route) =>
      route.fulfill({ contentType: 'image/svg+xml', headers, body }),
    );
    const source = `https://icons.example/${looks.length}.svg`;
    await runInPage(page, show({ source, color: 'white' }, 'TintedPicture'));
    await page.addStyleTag({ content: 'body { background: black }' });
    // Wait until the icon is displayed: until then, its picture is transparent.
    await page.waitForFunction(() => {
      const icon = document.querySelector('body > div > *');
      return icon && getComputedStyle(icon).opacity === '1';
    });
    await page.waitForLoadState('networkidle');
    looks.push((await page.screenshot()).toString('base64'));
  }
  expect(looks[1]).toBe(looks[0]);
});

test('a removed picture leaves the memory, although its request was cancelled', async () => {
  const { page } = await openModules({ isIsolated: true });
  await page.route('**/slow/*', () => {});
  // Load a picture first: it shows that the host uses HTTP/1.
  await runInPage(page, show({ source: '/src/assets/images/profile-placeholder-red.png' }));
  await page.waitForFunction(() => document.querySelector('img')?.naturalWidth);
  const showPage = (name: string) =>
    runInPage(page, show([...'123456789'].map((number) => ({ source: `/slow/${name}${number}` }))));
  await showPage('first');
  // Choose the last picture: the browser loads six at the same time, so only its request is cancelled.
  await page.waitForFunction('globalThis.removed = new WeakRef(document.images[8])');
  await showPage('second');
  await expect
    .poll(async () => {
      await page.requestGC();
      return page.evaluate('removed.deref()?.outerHTML');
    })
    .toBeUndefined();
  expect(await page.evaluate('failures')).toBe(0);
});
