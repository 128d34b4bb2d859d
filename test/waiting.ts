import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** What the page has been told is drawn by then, and so is what follows from it. */
export const waitForRender = (page: Page) =>
  page.evaluate(
    () => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))),
  );

/** Waits until something stays as it is, and says how that is. */
export async function waitUntilStable<Value>(read: () => Promise<Value>) {
  const seen: Value[] = [];
  const isSame = async () => {
    seen.push(await read());
    return seen.length > 1 && seen.at(-1) === seen.at(-2);
  };
  await expect.poll(isSame, { interval: 100 }).toBe(true);
  return seen.at(-1) as Value;
}
