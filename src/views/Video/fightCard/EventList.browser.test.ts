import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openScene } from '../../../../test/scene';
import { withTelevision } from '../../../../test/television';

withTelevision();

type Page = typeof import('../../../../test/pages/fightCard');

const bout = (id: number, ...fighters: number[]) => ({
  id,
  title: `Bout ${id}`,
  details: { participants: fighters.map((fighter) => ({ fighterId: `fm${fighter}` })) },
});

async function openNight(data = [bout(1, 11, 12), bout(2, 21, 22), bout(3, 31)], more = {}) {
  const { page, press, focus, told } = await openScene();
  const scene = (await page.evaluateHandle(
    `import('/test/pages/fightCard.tsx')`,
  )) as JSHandle<Page>;
  await scene.evaluate(({ draw, eventList }, props) => draw(eventList(props)), {
    data,
    shouldStealFocus: true,
    ...more,
  });
  await expect.poll(focus).toBe('EVENT_LIST-1');
  const card = (id: number) => page.locator(`[data-focus-key=EVENT_LIST-${id}]`);
  /** The titles of the bouts whose fighters are compared. */
  const opened = async () =>
    (await page.locator('[data-focus-key]').allTextContents())
      .filter((text) => text.includes('takedowns'))
      .map((text) => text.slice(0, 'Bout 1'.length));
  return { page, press, focus, told, card, opened };
}

test('a press compares two fighters, and another bout takes their place', async () => {
  const { press, told, card, opened } = await openNight();
  await press('Enter');
  await expect.poll(() => card(1).textContent()).toMatch(/No 11.*No 12/);
  await press('ArrowDown', 'Enter');
  await expect.poll(opened).toEqual(['Bout 2']);
  await press('Enter');
  await expect.poll(opened).toEqual([]);
  await press('Enter');
  await expect.poll(opened).toEqual(['Bout 2']);
  expect(await told()).toEqual(['asks for 11 and 12', 'asks for 21 and 22', 'asks for 21 and 22']);
});

test('a bout that lacks a fighter opens without figures, and nobody is asked for them', async () => {
  const details = { participants: [{ fighterId: 'fm31', name: 'Ada de Orr' }] };
  const { press, focus, told, card, opened } = await openNight([
    bout(1),
    bout(2),
    { ...bout(3), details },
  ]);
  await press('ArrowUp', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(opened).toEqual(['Bout 3']);
  expect(await focus()).toBe('EVENT_LIST-3');
  // In two lines, as the service tells them.
  await card(3).getByText('Ada', { exact: true }).waitFor();
  await card(3).getByText('de Orr', { exact: true }).waitFor();
  expect(await told()).toEqual([]);
});

test.each([
  ['closes an open bout first where it is wanted', true, [[], ['back']], []],
  ['is left to others', false, [['back'], ['back']], ['Bout 3']],
])('the back key %s', async (_, closesOnBack, heard, left) => {
  const { press, told, opened } = await openNight(undefined, { closesOnBack });
  await press('ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(opened).toEqual(['Bout 3']);
  for (const expected of heard) {
    await press('Escape');
    expect(await told()).toEqual(expected);
  }
  expect(await opened()).toEqual(left);
});

test('the first bout does not call the viewer back when it comes into reach again', async () => {
  const { press, focus, card } = await openNight(
    Array.from({ length: 20 }, (_, index) => bout(index + 1)),
  );
  const isDrawn = async () => (await card(1).count()) > 0;
  const goUntil = (arrow: string, drawn: boolean) =>
    expect
      .poll(async () => {
        if ((await isDrawn()) !== drawn) await press(arrow);
        return isDrawn();
      })
      .toBe(drawn);
  await goUntil('ArrowDown', false);
  await goUntil('ArrowUp', true);
  expect(await focus()).not.toBe('EVENT_LIST-1');
});
