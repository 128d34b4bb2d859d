/*
 * Drives the fight card in a browser with the keys of a remote control and checks the open bout,
 * the focus and the recorded effects. Each test opens its own page through one helper, which waits
 * for the initial focus and returns functions to press keys and read the state. Records list the
 * requests for statistics and the back presses that reached other handlers; taking them also
 * empties the list, so each check sees what happened since the last one.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { withTelevision } from '../../../../test/television';
import { openTestPage } from '../../../../test/testPage';

withTelevision();

type Page = typeof import('../../../../test/pages/fightCard');

/**
 * `bout(1, 11, 12)` is titled "Bout 1" and has the fighters `fm11` and `fm12`. Tests that use
 * `opened` need ids of one digit, since it keeps just the first six characters of a card's text.
 */
const bout = (id: number, ...fighters: number[]) => ({
  id,
  title: `Bout ${id}`,
  details: { participants: fighters.map((fighter) => ({ fighterId: `fm${fighter}` })) },
});

async function openFightCard(data = [bout(1, 11, 12), bout(2, 21, 22), bout(3, 31)], more = {}) {
  const { page, press, focus, takeRecords } = await openTestPage();
  const testPage = await runInPage<Page>(page, `import('/test/pages/fightCard.tsx')`);
  await testPage.evaluate(({ render, eventList }, props) => render(eventList(props)), {
    data,
    shouldStealFocus: true,
    ...more,
  });
  // Keys pressed before the list has the focus could be lost, so wait for it here. The first bout
  // must therefore have the id 1.
  await expect.poll(focus).toBe('EVENT_LIST-1');
  const card = (id: number) => page.locator(`[data-focus-key=EVENT_LIST-${id}]`);
  /** Returns the titles of the bouts whose statistics are visible. */
  const opened = async () =>
    (await page.locator('[data-focus-key]').allTextContents())
      .filter((text) => text.includes('takedowns'))
      .map((text) => text.slice(0, 'Bout 1'.length));
  return { page, press, focus, takeRecords, card, opened };
}

test('a press opens a bout and closes the previous one', async () => {
  const { press, takeRecords, card, opened } = await openFightCard();
  await press('Enter');
  await expect.poll(() => card(1).textContent()).toMatch(/No 11.*No 12/);
  await press('ArrowDown', 'Enter');
  await expect.poll(opened).toEqual(['Bout 2']);
  await press('Enter');
  await expect.poll(opened).toEqual([]);
  // Opening the same bout again requests its statistics again, which is why 21 and 22 appear twice
  // in the records.
  await press('Enter');
  await expect.poll(opened).toEqual(['Bout 2']);
  expect(await takeRecords()).toEqual([
    'requests 11 and 12',
    'requests 21 and 22',
    'requests 21 and 22',
  ]);
});

test('a bout with a missing fighter opens without a request for statistics', async () => {
  const details = { participants: [{ fighterId: 'fm31', name: 'Ada de Orr' }] };
  const { press, focus, takeRecords, card, opened } = await openFightCard([
    bout(1),
    bout(2),
    { ...bout(3), details },
  ]);
  // The first and the last arrow press go beyond the ends of the list, where the focus must stay
  // on the same card.
  await press('ArrowUp', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(opened).toEqual(['Bout 3']);
  expect(await focus()).toBe('EVENT_LIST-3');
  // Expect the first name and the last name in separate lines, as in the provider's statistics.
  await card(3).getByText('Ada', { exact: true }).waitFor();
  await card(3).getByText('de Orr', { exact: true }).waitFor();
  expect(await takeRecords()).toEqual([]);
});

test.each([
  ['closes an open bout first with closesOnBack', true, [[], ['back']], []],
  ['is left to other handlers without closesOnBack', false, [['back'], ['back']], ['Bout 3']],
])('the back key %s', async (_, closesOnBack, reports, openAfterwards) => {
  const { press, takeRecords, opened } = await openFightCard(undefined, { closesOnBack });
  await press('ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(opened).toEqual(['Bout 3']);
  // `reports` has one entry for each press of the back key. Nothing is recorded before the loop,
  // because bout 3 has a single fighter and opens without a request.
  for (const expected of reports) {
    await press('Escape');
    expect(await takeRecords()).toEqual(expected);
  }
  expect(await opened()).toEqual(openAfterwards);
});

test('the first bout does not take the focus when it is rendered again', async () => {
  // The list must be long enough for the first card to be removed from the page once the focus has
  // moved far down.
  const { press, focus, card } = await openFightCard(
    Array.from({ length: 20 }, (_, index) => bout(index + 1)),
  );
  const isRendered = async () => (await card(1).count()) > 0;
  const pressUntil = (arrow: string, rendered: boolean) =>
    expect
      .poll(async () => {
        // Checks before each press, so that the arrows stop as soon as the first card has appeared
        // or disappeared.
        if ((await isRendered()) !== rendered) await press(arrow);
        return isRendered();
      })
      .toBe(rendered);
  await pressUntil('ArrowDown', false);
  await pressUntil('ArrowUp', true);
  // The card is rendered again while the focus is still further down. Although the list was opened
  // with `shouldStealFocus`, the focus must not jump to it.
  expect(await focus()).not.toBe('EVENT_LIST-1');
});
