import { runInPage } from './runInPage';
import { openModules } from './television';

type TestPage = typeof import('./pages/focus');

/** Opens a page on which tests render controls and groups of controls; see pages/focus.tsx. */
export async function openTestPage({
  direction = 'ltr',
  isIsolated = false,
  platform = 'androidtv',
} = {}) {
  const device = await openModules({ isIsolated, platform });
  await device.page.evaluate((value) => localStorage.setItem('textDirection', value), direction);
  await device.page.goto(new URL('/test/pages/focus.html', device.page.url()).href);
  await device.page.waitForSelector('#root *');
  const testPage = await runInPage<TestPage>(device.page, `import('/test/pages/focus.tsx')`);
  return {
    ...device,
    testPage,
    setFocus: (key: string) => testPage.evaluate(({ setFocus }, key) => setFocus(key), key),
    /** Returns what callbacks have recorded since the previous call. */
    takeRecords: () => testPage.evaluate(({ records }) => records.splice(0)),
  };
}
