import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../test/television';

withTelevision();

interface Shown {
  /** The cards that were drawn since this was last emptied. */
  drawn: number[];
  asked: number;
  /** Without titles, the grid is away. */
  show(ids?: number[]): void;
}

// As text, since the test runner rewrites imports that it sees.
const showInPage = `(async (ids) => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { connectRemote } = await import('/src/platform/remote.ts');
  const { FocusableElement } = await import('/src/focus/FocusableElement.tsx');
  const { CardGrid } = await import('/src/screens/Account/CardGrid.tsx');
  const { getGridVideoRows } = await import('/src/screens/Account/getGridVideoRows.ts');
  createAppStore();
  connectRemote();

  const shown = { drawn: [], asked: 0 };
  const place = { current: undefined };
  const items = new Map();
  const itemOf = (id) => items.get(id) ?? items.set(id, { id }).get(id);
  const h = React.createElement;
  const renderCard = ({ item }) => {
    shown.drawn.push(item.id);
    return h('div', { style: { width: 300, height: 170, background: 'teal' } }, item.id);
  };
  const onCardPress = () => {};
  document.body.innerHTML = '<div style="position: fixed; inset: 0"></div>';
  const root = ReactDOM.createRoot(document.body.firstChild);
  shown.show = (ids) =>
    root.render([
      h(FocusableElement, { key: 'waiting', focusKey: 'HIDDEN_FORCE_FOCUS', isSpare: true }),
      ids &&
        h(CardGrid, {
          key: 'grid',
          rows: getGridVideoRows(ids.map(itemOf), 3),
          rowKey: 'ROWS',
          cardKey: 'CARD',
          renderCard,
          onCardPress,
          fetchNext: () => shown.asked++,
          isFetchingNext: false,
          place,
        }),
    ]);
  shown.show(ids);
  return shown;
})`;

const upTo = (count: number) => Array.from({ length: count }, (_, id) => id);

async function open(ids: number[]) {
  const set = await openModules();
  const grid = (await set.page.evaluateHandle(
    `${showInPage}(${JSON.stringify(ids)})`,
  )) as JSHandle<Shown>;
  await set.page.locator('[data-focus-key=CARD-0-0]').focus();
  return {
    ...set,
    grid,
    show: (ids?: number[]) => grid.evaluate((grid, ids) => grid.show(ids), ids),
    drawn: () => grid.evaluate(({ drawn }) => drawn.splice(0)),
  };
}

test('the arrows keep to the rows, and end where they do', async () => {
  const { press, focus } = await open(upTo(8));
  for (const [arrow, card] of [
    ['ArrowRight', 'CARD-1-1'],
    ['ArrowRight', 'CARD-2-2'],
    ['ArrowRight', 'CARD-2-2'],
    ['ArrowDown', 'CARD-5-2'],
    ['ArrowDown', 'CARD-7-1'],
    ['ArrowDown', 'CARD-7-1'],
    ['ArrowUp', 'CARD-4-1'],
  ] as const) {
    await press(arrow);
    expect(await focus()).toBe(card);
  }
});

test('a step draws two cards anew, and more titles none of those that are there', async () => {
  const { press, drawn, show, grid, page } = await open(upTo(9));
  await press('ArrowRight');
  await drawn();
  await press('ArrowDown');
  expect((await drawn()).sort()).toEqual([1, 4]);

  expect(await grid.evaluate(({ asked }) => asked)).toBeGreaterThan(0);
  await show(upTo(11));
  await page.locator('[data-focus-key=CARD-10-1]').waitFor();
  expect(await drawn()).toEqual([9, 10]);
});

test.each([
  ['the same card', upTo(60), 'CARD-31-1'],
  ['the same card in another place', [31, ...upTo(30)], 'CARD-31-0'],
  ['the one that has moved up', upTo(60).filter((id) => id !== 31), 'CARD-32-1'],
  ['the last one', upTo(5), 'CARD-4-1'],
])('a grid that was away has the focus back on %s', async (_, ids, card) => {
  const { press, focus, show, page } = await open(upTo(60));
  await press('ArrowRight');
  // A key that is faster than the drawing leads nowhere.
  while ((await focus()) !== 'CARD-31-1') await press('ArrowDown');
  await show();
  await expect.poll(focus).toBe('HIDDEN_FORCE_FOCUS');
  await show(ids);
  await expect.poll(focus).toBe(card);
  const box = await page.locator(`[data-focus-key=${card}]`).boundingBox();
  expect(box?.y).toBeGreaterThanOrEqual(0);
  expect(box?.y).toBeLessThan(800);
});
