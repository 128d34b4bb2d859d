import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

const show = (props: object) => `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { Picture } = await import('/src/platform/Picture.tsx');
  document.body.innerHTML = '<div></div>';
  globalThis.failures = 0;
  ReactDOM.createRoot(document.body.firstChild).render(
    React.createElement(Picture, { onError: () => failures++, style: { width: 376, height: 210 }, ...${JSON.stringify(props)} }),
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
