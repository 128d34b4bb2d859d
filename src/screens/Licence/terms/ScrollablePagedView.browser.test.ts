/*
 * Opens a test page in a browser with a text of a chosen height, and drives it with the remote's
 * keys. The expected number of pages is worked out from the measured frame, so the tests don't
 * depend on its exact size.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { withTelevision } from '../../../../test/television';
import { openTestPage } from '../../../../test/testPage';

withTelevision();

type Page = typeof import('../../../../test/pages/terms');

async function openText(height: number) {
  const device = await openTestPage();
  const page = await runInPage<Page>(device.page, `import('/test/pages/terms.tsx')`);
  await page.evaluate(({ openText }, height) => openText(height), height);
  // Wait for the focus, because the arrow keys scroll only while it is inside the paged view.
  await expect.poll(device.focus).toBe('TERMS-NEXT');
  const measure = async (id: string) => {
    const { y = 0, height = 0 } = (await device.page.getByTestId(id).boundingBox()) ?? {};
    return { top: Math.round(y), bottom: Math.round(y + height) };
  };
  return {
    ...device,
    text: () => measure('text'),
    frame: () => measure('paged-text'),
    button: () => device.page.locator('[data-focus-key=TERMS-NEXT]').innerText(),
  };
}

test('a long text scrolls with the arrow keys or the button, and can be confirmed at its end', async () => {
  const { press, text, frame, button, takeRecords } = await openText(2000);
  const { top, bottom } = await frame();
  // The 50 is the overlap between pages. In a frame of 600, each step moves 550, so the remaining
  // 1400 take three steps.
  const steps = Math.ceil((2000 - (bottom - top)) / (bottom - top - 50));
  expect(steps).toBeGreaterThan(1);

  for (let step = 1; step <= steps; step++) {
    expect(await button()).toBe('NEXT');
    await press(step % 2 ? 'ArrowDown' : 'Enter');
  }
  await expect.poll(button).toBe('AGREE');
  await expect.poll(text).toEqual({ top: bottom - 2000, bottom });
  // The first key must do nothing at the end; the second goes back one page, which leaves `steps -
  // 1` presses to the top.
  await press('ArrowDown', 'ArrowUp');
  await expect.poll(button).toBe('NEXT');
  for (let step = 1; step < steps; step++) await press('ArrowUp');
  await expect.poll(text).toEqual({ top, bottom: top + 2000 });
  expect(await takeRecords()).toEqual([]);
});

test('a text that fits into its frame can be confirmed at once', async () => {
  const { press, text, button, takeRecords } = await openText(100);
  await expect.poll(button).toBe('AGREE');
  const position = await text();
  await press('ArrowDown', 'ArrowUp');
  expect(await text()).toEqual(position);
  await press('Enter');
  expect(await takeRecords()).toEqual(['agreed']);
});
