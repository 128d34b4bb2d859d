import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openScene } from '../../../../test/scene';
import { withTelevision } from '../../../../test/television';

withTelevision();

type Page = typeof import('../../../../test/pages/terms');

async function openText(height: number) {
  const set = await openScene();
  const page = (await set.page.evaluateHandle(`import('/test/pages/terms.tsx')`)) as JSHandle<Page>;
  await page.evaluate(({ openText }, height) => openText(height), height);
  await expect.poll(set.focus).toBe('TERMS-NEXT');
  const place = async (id: string) => {
    const { y = 0, height = 0 } = (await set.page.getByTestId(id).boundingBox()) ?? {};
    return { top: Math.round(y), bottom: Math.round(y + height) };
  };
  return {
    ...set,
    text: () => place('text'),
    frame: () => place('paged-text'),
    button: () => set.page.locator('[data-focus-key=TERMS-NEXT]').innerText(),
  };
}

test('a long text is read with the arrows or the button, and can be agreed to at its end', async () => {
  const { press, text, frame, button, told } = await openText(2000);
  const { top, bottom } = await frame();
  const steps = Math.ceil((2000 - (bottom - top)) / (bottom - top - 50));
  expect(steps).toBeGreaterThan(1);

  for (let step = 1; step <= steps; step++) {
    expect(await button()).toBe('NEXT');
    await press(step % 2 ? 'ArrowDown' : 'Enter');
  }
  await expect.poll(button).toBe('AGREE');
  await expect.poll(text).toEqual({ top: bottom - 2000, bottom });
  await press('ArrowDown', 'ArrowUp');
  await expect.poll(button).toBe('NEXT');
  for (let step = 1; step < steps; step++) await press('ArrowUp');
  await expect.poll(text).toEqual({ top, bottom: top + 2000 });
  expect(await told()).toEqual([]);
});

test('a text that fits can be agreed to at once', async () => {
  const { press, text, button, told } = await openText(100);
  await expect.poll(button).toBe('AGREE');
  const place = await text();
  await press('ArrowDown', 'ArrowUp');
  expect(await text()).toEqual(place);
  await press('Enter');
  expect(await told()).toEqual(['agreed']);
});
