import type { JSHandle } from 'playwright-core';
import { openModules } from './television';

type TestPage = typeof import('./pages/focus');

/** A page on which tests draw controls and groups of them; see pages/focus.tsx. */
export async function openTestPage({
  direction = 'ltr',
  isIsolated = false,
  platform = 'androidtv',
} = {}) {
  const device = await openModules({ isIsolated, platform });
  await device.page.evaluate((kept) => localStorage.setItem('textDirection', kept), direction);
  await device.page.goto(new URL('/test/pages/focus.html', device.page.url()).href);
  await device.page.waitForSelector('#root *');
  const testPage = (await device.page.evaluateHandle(
    `import('/test/pages/focus.tsx')`,
  )) as JSHandle<TestPage>;
  return {
    ...device,
    testPage,
    setFocus: (key: string) => testPage.evaluate(({ setFocus }, key) => setFocus(key), key),
    /** What was written down since the last call. */
    takeRecords: () => testPage.evaluate(({ records }) => records.splice(0)),
  };
}
