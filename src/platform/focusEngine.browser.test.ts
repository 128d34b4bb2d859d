import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/** Boxes by name, each with its left edge, top edge, width and height. */
type Layout = Record<string, [number, number, number, number]>;

const renderBoxes = (layout: Layout) =>
  Object.entries(layout)
    .map(
      ([name, [left, top, width, height]]) =>
        `<div data-focus-key="${name}" tabindex="0" style="position:absolute; left:${left}px;
          top:${top}px; width:${width}px; height:${height}px"></div>`,
    )
    .join('');

async function show(content: string) {
  const device = await openModules();
  await device.page.setContent(content);
  const remote = await device.load<typeof import('./remote')>('platform/remote');
  await remote.evaluate(({ connectRemote }) => connectRemote());
  return device;
}

const only = (layout: Layout, ...names: string[]): Layout =>
  Object.fromEntries(Object.entries(layout).filter(([name]) => names.includes(name)));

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
  ['the next card in the row', 'a1', ['ArrowRight'], 'a2'],
  ['no other row from the last card', 'a3', ['ArrowRight'], 'a3'],
  ['the card below that overlaps most', 'a3', ['ArrowDown'], 'b2'],
  ['the nearest row', 'a1', ['ArrowDown'], 'b1'],
  ['a button to the side if nothing else is below', 'b1', ['ArrowDown'], 'button'],
  ['the menu beside the rows', 'b1', ['ArrowLeft'], 'menu'],
  ['the same card on the way back', 'a3', ['ArrowDown', 'ArrowUp'], 'a3'],
  ['nothing beyond the edge', 'a2', ['ArrowUp'], 'a2'],
])('an arrow key leads to %s', async (_, from, keys, to) => {
  const { page, press, focus } = await show(renderBoxes(rows));
  await page.focus(`[data-focus-key=${from}]`);
  await press(...keys);
  expect(await focus()).toBe(to);
});

test('arrow keys skip hidden, inert and disabled controls', async () => {
  const { page, press, focus } = await show(renderBoxes(rows));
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

test('if nothing has the focus, any arrow key focuses the first control', async () => {
  const { press, focus } = await show(renderBoxes(rows));
  await press('ArrowRight');
  expect(await focus()).toBe('menu');
});

const content = only(rows, 'a1', 'a2', 'b1');
const beside = (view: string) =>
  `${renderBoxes(only(rows, 'menu', 'a3'))}<div ${view}>${renderBoxes(content)}</div>`;

test.each([
  [
    'a focus trap keeps the focus inside on its side',
    'data-focus-trap="right"',
    'a2',
    'ArrowRight',
    'a2',
  ],
  [
    'a focus trap leaves the other sides open',
    'data-focus-trap="right"',
    'a1',
    'ArrowLeft',
    'menu',
  ],
])('%s', async (_, view, from, key, to) => {
  const { page, press, focus } = await show(beside(view));
  await page.focus(`[data-focus-key=${from}]`);
  await press(key);
  expect(await focus()).toBe(to);
});

test('a focus guide returns the focus to its last focused control, or to the first if that one is removed', async () => {
  const { page, press, focus } = await show(beside('data-focus-guide'));
  await page.focus('[data-focus-key=b1]');
  await page.focus('[data-focus-key=menu]');
  await press('ArrowRight');
  expect(await focus()).toBe('b1');

  await page.focus('[data-focus-key=menu]');
  await page.$eval('[data-focus-key=b1]', (element) => element.remove());
  await press('ArrowRight');
  expect(await focus()).toBe('a1');
});

test('a spare control gets the focus only when no other control is left, and arrow keys skip it', async () => {
  const spareControl = '<i data-focus-key="spare" data-focus-spare tabindex="0">.</i>';
  const { page, press, focus } = await show(spareControl + renderBoxes(content));
  await page.focus('[data-focus-key=a1]');
  await press('ArrowUp', 'ArrowLeft');
  expect(await focus()).toBe('a1');
  await page.$$eval('div', (boxes) => {
    for (const box of boxes) box.remove();
  });
  expect(await focus()).toBe('spare');
});

test('arrow keys lead to the neighbours that a control names, but not out of a focus trap', async () => {
  const { page, press, focus, load } = await show(beside('data-focus-trap="down"'));
  const engine = await load<typeof import('./focusEngine')>('platform/focusEngine');
  await engine.evaluate(({ setFocusRole }) => {
    const find = (key: string) => document.querySelector(`[data-focus-key=${key}]`) ?? undefined;
    const [a1, menu] = [find('a1'), find('menu')];
    if (a1) setFocusRole(a1, { neighbours: { right: find('b1'), down: menu, up: a1 } });
  });
  for (const [key, to] of [
    ['ArrowDown', 'a1'],
    ['ArrowUp', 'a1'],
    ['ArrowRight', 'b1'],
  ] as const) {
    await page.focus('[data-focus-key=a1]');
    await press(key);
    expect(await focus()).toBe(to);
  }
});

test('a covered control that requests the focus gets it when the layer is removed', async () => {
  const { page, press, focus, load } = await show(
    `${renderBoxes(content)}<div id="layer">${renderBoxes(only(rows, 'a3', 'button'))}</div>`,
  );
  const engine = await load<typeof import('./focusEngine')>('platform/focusEngine');
  await page.focus('[data-focus-key=a2]');
  const uncover = await engine.evaluateHandle(({ addLayer }) => {
    const layer = document.querySelector('#layer');
    return layer ? addLayer(layer) : () => {};
  });
  expect(await focus()).toBe('a3');
  await press('ArrowLeft');
  expect(await focus()).toBe('a3');

  await engine.evaluate(({ takeFocus }) => {
    const b1 = document.querySelector<HTMLElement>('[data-focus-key=b1]');
    if (b1) takeFocus(b1);
  });
  expect(await focus()).toBe('a3');
  await uncover.evaluate((uncover) => uncover());
  expect(await focus()).toBe('b1');
});

/** Returns a list to which the focus key of each pressed control is added. */
const recordPresses = (page: Page) =>
  page.evaluateHandle(() => {
    const pressed: (string | null)[] = [];
    for (const control of document.querySelectorAll('[data-focus-key]')) {
      control.addEventListener('click', () => pressed.push(control.getAttribute('data-focus-key')));
    }
    return pressed;
  });

test('beside an open panel, controls get neither focus nor clicks from the pointer', async () => {
  const { page, focus, load } = await show(
    `${renderBoxes(content)}<div id="panel" aria-modal="true">${renderBoxes(only(rows, 'a3'))}</div>`,
  );
  const engine = await load<typeof import('./focusEngine')>('platform/focusEngine');
  const pressed = await recordPresses(page);
  const uncover = await engine.evaluateHandle(({ addLayer }) => {
    const panel = document.querySelector('#panel');
    return panel ? addLayer(panel) : () => {};
  });
  await page.click('[data-focus-key=a1]');
  expect(await focus()).toBe('a3');
  await uncover.evaluate((uncover) => uncover());
  await page.click('[data-focus-key=a1]');
  expect(await focus()).toBe('a1');
  expect(await pressed.jsonValue()).toEqual(['a1']);
});

test('the second click of a double click never presses another control', async () => {
  const { page } = await show(renderBoxes({ card: [0, 0, 90, 90], button: [0, 0, 90, 90] }));
  const pressed = await recordPresses(page);
  await page.$eval('[data-focus-key=button]', (button) =>
    button.addEventListener('click', () => button.remove()),
  );
  await page.mouse.dblclick(50, 50);
  await page.mouse.click(50, 50);
  await page.mouse.dblclick(50, 50);
  expect(await pressed.jsonValue()).toEqual(['button', 'card', 'card', 'card']);
});

test('a control that is partly below another one is not its neighbour to the left', async () => {
  const { page, press, focus } = await show(renderBoxes({ ...content, under: [0, 120, 360, 60] }));
  await page.focus('[data-focus-key=a2]');
  await press('ArrowLeft');
  expect(await focus()).toBe('a1');
});

test('a control that was hidden while waiting for the focus does not get it', async () => {
  const { focus, load } = await show(
    `${renderBoxes(content)}<div id="layer">${renderBoxes(rows)}</div>`,
  );
  const engine = await load<typeof import('./focusEngine')>('platform/focusEngine');
  await engine.evaluate(({ addLayer, takeFocus }) => {
    const [layer, b1] = [
      document.querySelector('#layer'),
      document.querySelector('[data-focus-key=b1]'),
    ];
    const uncover = layer ? addLayer(layer) : () => {};
    if (!(b1 instanceof HTMLElement)) return;
    takeFocus(b1);
    b1.style.display = 'none';
    layer?.remove();
    uncover();
  });
  await expect.poll(focus).toBe('a1');
});

test('an empty focus guide passes the focus on to its destination', async () => {
  const { page, press, focus, load } = await show(
    `${renderBoxes(only(rows, 'a1', 'button'))}<div id="guide" data-focus-guide
      style="position:absolute; left:320px; top:100px; width:200px; height:100px"></div>`,
  );
  const engine = await load<typeof import('./focusEngine')>('platform/focusEngine');
  await engine.evaluate(({ setFocusRole }) => {
    const [guide, button] = [
      document.querySelector('#guide'),
      document.querySelector('[data-focus-key=button]'),
    ];
    if (guide && button) setFocusRole(guide, { destinations: [button] });
  });
  await page.focus('[data-focus-key=a1]');
  await press('ArrowRight');
  expect(await focus()).toBe('button');
});

test('up and down stop at each control of a list entry', async () => {
  const entry = (line: number, names: string[]) =>
    `<div data-line="${line}">${renderBoxes(only(rows, ...names))}</div>`;
  const { page, press, focus } = await show(entry(0, ['a1', 'b1']) + entry(1, ['button']));
  await page.focus('[data-focus-key=a1]');
  const passed: unknown[] = [];
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowUp', 'ArrowUp']) {
    await press(key);
    passed.push(await focus());
  }
  expect(passed).toEqual(['b1', 'button', 'b1', 'a1']);
});

test.each([
  ['to the last focused card of the row', '', ['b2', 'a1']],
  [
    'to a button between the rows first',
    renderBoxes({ more: [100, 220, 600, 40] }),
    ['more', 'b2', 'more'],
  ],
])('between rows, up and down lead %s', async (_, between, expected) => {
  const row = (line: number, names: string[], others = '') => {
    const cards = names.map(
      (name) => `<div data-line data-in-row>${renderBoxes(only(rows, name))}</div>`,
    );
    return `<div data-line="${line}"><div data-testid="${line}">${cards.join('')}</div>${others}</div>`;
  };
  const { page, press, focus, load } = await show(
    row(0, ['a1', 'a2'], between) + row(1, ['b1', 'b2']),
  );
  const engine = await load<typeof import('./focusEngine')>('platform/focusEngine');
  await engine.evaluate(({ setFocusRole }) => {
    for (const [line, card] of ['a1', 'b2'].entries()) {
      const row = document.querySelector<HTMLElement>(`[data-testid="${line}"]`);
      const getReturnTarget = () =>
        document.querySelector<HTMLElement>(`[data-focus-key=${card}]`) ?? undefined;
      if (row) setFocusRole(row, { getReturnTarget });
    }
  });
  await page.focus('[data-focus-key=a1]');
  const passed: unknown[] = [];
  for (const [place] of expected.entries()) {
    await press(place < expected.length - 1 ? 'ArrowDown' : 'ArrowUp');
    passed.push(await focus());
  }
  expect(passed).toEqual(expected);
});

test('a control can send the focus elsewhere in onBlur, and only the final control is notified', async () => {
  const { page, press, focus, load } = await show(renderBoxes(rows));
  const engine = await load<typeof import('./focusEngine')>('platform/focusEngine');
  const notified = await engine.evaluateHandle(({ setFocusRole, takeFocus }) => {
    const notified: string[] = [];
    const controls = [...document.querySelectorAll<HTMLElement>('[data-focus-key]')];
    for (const control of controls) {
      const key = control.dataset.focusKey ?? '';
      const [elsewhere] = controls.filter(({ dataset }) => dataset.focusKey === 'b2');
      const onBlur = () => key === 'a1' && elsewhere && takeFocus(elsewhere);
      setFocusRole(control, { onFocus: () => notified.push(key), onBlur });
    }
    return notified;
  });
  await page.focus('[data-focus-key=a1]');
  await press('ArrowRight');
  expect(await focus()).toBe('b2');
  expect(await notified.jsonValue()).toEqual(['a1', 'b2']);
});

test.each([
  ['leads to a control further below', (row: string, corner: string) => row + corner, 'corner'],
  [
    'does not lead to another entry of the list',
    (row: string, corner: string) => `<div data-focus-column>${row}${corner}</div>`,
    'a2',
  ],
  [
    'does not leave the screen',
    (row: string, corner: string) => `<div data-focus-trap="up">${row}</div>${corner}`,
    'a2',
  ],
])('at the end of a row, an arrow key %s', async (_, layOut, to) => {
  const row = renderBoxes(only(rows, 'a1', 'a2'));
  const { page, press, focus } = await show(
    layOut(row, renderBoxes({ corner: [900, 400, 100, 40] })),
  );
  await page.focus('[data-focus-key=a2]');
  await press('ArrowRight');
  expect(await focus()).toBe(to);
});
