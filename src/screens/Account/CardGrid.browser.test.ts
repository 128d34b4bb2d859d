import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import { waitUntilStable } from '../../../test/waiting';

withTelevision();

interface Grid {
  /** Ids of the cards that were rendered since the array was last emptied. */
  rendered: number[];
  requestCount: number;
  /** Renders the grid with titles that have these ids. Without ids, removes the grid. */
  show(ids?: number[]): void;
}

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

  const handle = { rendered: [], requestCount: 0 };
  const position = { current: undefined };
  const items = new Map();
  const getItem = (id) => items.get(id) ?? items.set(id, { id }).get(id);
  const h = React.createElement;
  const renderCard = ({ item }) => {
    handle.rendered.push(item.id);
    return h('div', { style: { width: 300, height: 170, background: 'teal' } }, item.id);
  };
  const onCardPress = () => {};
  document.body.innerHTML = '<div style="position: fixed; inset: 0"></div>';
  const root = ReactDOM.createRoot(document.body.firstChild);
  handle.show = (ids) =>
    root.render([
      h(FocusableElement, { key: 'waiting', focusKey: 'HIDDEN_FORCE_FOCUS', isSpare: true }),
      ids &&
        h(CardGrid, {
          key: 'grid',
          rows: getGridVideoRows(ids.map(getItem), 3),
          rowKey: 'ROWS',
          cardKey: 'CARD',
          renderCard,
          onCardPress,
          fetchNext: () => handle.requestCount++,
          isFetchingNext: false,
          position,
        }),
    ]);
  handle.show(ids);
  return handle;
})`;

const createIds = (count: number) => Array.from({ length: count }, (_, id) => id);

async function open(ids: number[], platform?: string) {
  const device = await openModules({ platform });
  const grid = await runInPage<Grid>(device.page, `${showInPage}(${JSON.stringify(ids)})`);
  await device.page.locator('[data-focus-key=CARD-0-0]').focus();
  return {
    ...device,
    grid,
    show: (ids?: number[]) => grid.evaluate((grid, ids) => grid.show(ids), ids),
    rendered: () => grid.evaluate(({ rendered }) => rendered.splice(0)),
  };
}

test('the arrow keys move the focus within the grid, and stop at its edges', async () => {
  const { press, focus } = await open(createIds(8));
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

test('moving the focus renders two cards, and a new page renders only its own cards', async () => {
  const { press, rendered, show, grid, page } = await open(createIds(9));
  await press('ArrowRight');
  await rendered();
  await press('ArrowDown');
  expect((await rendered()).sort()).toEqual([1, 4]);

  expect(await grid.evaluate(({ requestCount }) => requestCount)).toBeGreaterThan(0);
  await show(createIds(11));
  await page.locator('[data-focus-key=CARD-10-1]').waitFor();
  expect(await rendered()).toEqual([9, 10]);
});

test.each([
  ['the same card', createIds(60), 'CARD-31-1'],
  ['the same card at another position', [31, ...createIds(30)], 'CARD-31-0'],
  [
    'the next card if the focused one was removed',
    createIds(60).filter((id) => id !== 31),
    'CARD-32-1',
  ],
  ['the last card if the grid is shorter', createIds(5), 'CARD-4-1'],
])('when a grid is rendered again, the focus returns to %s', async (_, ids, card) => {
  const { press, focus, show, page } = await open(createIds(60));
  await press('ArrowRight');
  // Press the key until the card has the focus: a press has no effect while the next row isn't
  // rendered.
  while ((await focus()) !== 'CARD-31-1') await press('ArrowDown');
  await show();
  await expect.poll(focus).toBe('HIDDEN_FORCE_FOCUS');
  await show(ids);
  await expect.poll(focus).toBe(card);
  const box = await page.locator(`[data-focus-key=${card}]`).boundingBox();
  expect(box?.y).toBeGreaterThanOrEqual(0);
  expect(box?.y).toBeLessThan(800);
});

test('in the browser of a device, the focused card returns to its place on the screen', async () => {
  const { press, focus, show, page } = await open(createIds(60), 'webos');
  while ((await focus()) !== 'CARD-30-0') await press('ArrowDown');
  // Move back up until the focused row is the first visible one.
  while ((await focus()) !== 'CARD-12-0') await press('ArrowUp');
  const getTop = () =>
    page.locator(':focus').evaluate((card) => Math.round(card.getBoundingClientRect().top));
  const top = await waitUntilStable(getTop);
  expect(top).toBeLessThan(200);
  await show();
  await expect.poll(focus).toBe('HIDDEN_FORCE_FOCUS');
  await show(createIds(60));
  await expect.poll(focus).toBe('CARD-12-0');
  expect(await waitUntilStable(getTop)).toBe(top);
});
