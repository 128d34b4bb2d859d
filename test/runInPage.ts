import type { JSHandle, Page } from 'playwright-core';

/**
 * Runs code in the page and returns a handle to its result. The code is a string, because the test
 * runner would rewrite the imports in a function.
 */
export const runInPage = async <Result>(page: Page, code: string) =>
  (await page.evaluateHandle(code)) as JSHandle<Result>;
