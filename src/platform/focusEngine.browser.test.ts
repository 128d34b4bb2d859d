import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/** Boxes by name: left, top, width, height. */
type Layout = Record<string, [number, number, number, number]>;

async function layOut(layout: Layout, more = '') {
  const set = await openModules();
  const boxes = Object.entries(layout).map(
    ([name, [left, top, width, height]]) =>
      `<div data-focus-key="${name}" tabindex="0" style="position:absolute; left:${left}px;
        top:${top}px; width:${width}px; height:${height}px"></div>`,
  );
  await set.page.setContent(boxes.join('') + more);
  const remote = await set.load<typeof import('./remote')>('platform/remote');
  await remote.evaluate(({ connectRemote }) => connectRemote());
  return set;
}

const rows: Layout = {
  menu: [0, 0, 80, 900],
  a1: [100, 100, 200, 100],
  a2: [320, 100, 200, 100],
  a3: [540, 100, 200, 100],
  b1: [100, 300, 320, 100],
  b2: [440, 300, 320, 100],
  button: [600, 700, 100, 40],
};

test.each([
  ['the next card of the row', 'a1', ['ArrowRight'], 'a2'],
  ['not another row at the end', 'a3', ['ArrowRight'], 'a3'],
  ['the card below that overlaps most', 'a3', ['ArrowDown'], 'b2'],
  ['the nearest row first', 'a1', ['ArrowDown'], 'b1'],
  ['a lone button aside, when it is all there is', 'b1', ['ArrowDown'], 'button'],
  ['the menu beside the rows', 'b1', ['ArrowLeft'], 'menu'],
  ['back to where it was', 'a3', ['ArrowDown', 'ArrowUp'], 'a3'],
  ['nowhere at the edge', 'a2', ['ArrowUp'], 'a2'],
])('an arrow reaches %s', async (_, from, keys, to) => {
  const { page, press, focus } = await layOut(rows);
  await page.focus(`[data-focus-key=${from}]`);
  await press(...keys);
  expect(await focus()).toBe(to);
});

test('hidden, inert and disabled controls are passed over', async () => {
  const { page, press, focus } = await layOut(rows);
  await page.focus('[data-focus-key=a1]');
  await page.$eval('[data-focus-key=a2]', (element) => element.setAttribute('inert', ''));
  await press('ArrowRight');
  expect(await focus()).toBe('a3');

  await page.$eval('[data-focus-key=b2]', (element) =>
    element.setAttribute('aria-disabled', 'true'),
  );
  await page.$eval('[data-focus-key=b1]', (element) => {
    (element as HTMLElement).style.visibility = 'hidden';
  });
  await press('ArrowDown');
  expect(await focus()).toBe('button');
});

test('without a focus, the first arrow finds the first control', async () => {
  const { press, focus } = await layOut(rows);
  await press('ArrowRight');
  expect(await focus()).toBe('menu');
});
