import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

// As text, since the test runner rewrites imports that it sees.
const show = (props: object) => `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { Picture } = await import('/src/platform/Picture.tsx');
  document.body.innerHTML = '<div></div>';
  ReactDOM.createRoot(document.body.firstChild).render(
    React.createElement(Picture, { style: { width: 376, height: 210 }, ...${JSON.stringify(props)} }),
  );
})()`;

test.each([
  ['fails', '/none.png'],
  ['has no address', ''],
])('where a picture %s, its placeholder is seen and nothing else', async (_, source) => {
  const { page } = await openModules();
  const placeholder = '/src/assets/images/profile-placeholder-red.png';
  await page.route('**/none.png', (route) => route.abort());
  const look = async () => (await page.screenshot()).toString('base64');
  await page.evaluate(show({ source: placeholder }));
  await page.waitForFunction(() => document.querySelector('img')?.naturalWidth);
  const wanted = await look();
  await page.evaluate(show({ source, placeholder }));
  await expect.poll(async () => (await look()) === wanted).toBe(true);
});
