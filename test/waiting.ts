import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** Waits for two frames, after which the page has rendered all pending changes. */
export const waitForRender = (page: Page) =>
  page.evaluate(
    () => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))),
  );

/** Holds back the page's requests to a URL until the returned function is called. */
export async function holdRequests(page: Page, url: string | RegExp): Promise<() => void> {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(url, async (route) => {
    await released;
    await route.fallback();
  });
  return release;
}

/** Waits until a value is the same in two checks with 100 ms between them, and returns it. */
export async function waitUntilStable<Value>(read: () => Promise<Value>) {
  const values: Value[] = [];
  const isSame = async () => {
    values.push(await read());
    return values.length > 1 && values.at(-1) === values.at(-2);
  };
  await expect.poll(isSame, { interval: 100 }).toBe(true);
  return values.at(-1) as Value;
}
