import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { atRest, drawn } from '../../test/rest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

interface Options {
  count: number;
  props?: object;
  /** Rows below each other, each with as many cards. */
  isColumn?: boolean;
}

interface Shown {
  /** Where the focus was when the next page was asked for, and what was pressed. */
  asked: string[];
  draw(props: object): void;
  /** Sends the focus to the list. */
  enter(): void;
}

// As text, since the test runner rewrites imports that it sees.
const showInPage = `(async ({ count, props, isColumn }) => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { connectRemote } = await import('/src/platform/remote.ts');
  const { FlatListWebCompatible } = await import('/src/focus/FlatListWebCompatible.tsx');
  const { FocusContainer } = await import('/src/focus/FocusContainer.tsx');
  const { setFocus } = await import('/src/focus/registry.ts');
  createAppStore();
  connectRemote();

  const asked = [];
  const data = Array.from({ length: count }, (_, id) => ({ id, title: 'Title ' + id }));
  const card = (text, style) => React.createElement('div', { className: 'card', style }, text);
  const row = (given) =>
    React.createElement(FlatListWebCompatible, {
      data,
      horizontal: true,
      focusKeyItemType: 'CARD',
      canPaginate: true,
      fetchNext: () => asked.push(document.activeElement.dataset.focusKey),
      onEnterPress: (item) => () => asked.push('pressed ' + item.videoID),
      renderItem: ({ item, focused }) =>
        card(item.title, { width: 300, height: 170, margin: 10, background: focused ? 'white' : 'teal' }),
      ...given,
    });
  const column = (given) =>
    row({
      horizontal: false,
      isVerticalParent: true,
      shouldScroll: true,
      focusKeyItemType: 'ROW',
      renderItem: ({ index }) =>
        row({
          focusKeyItemType: 'CARD-' + index,
          isLastBucket: index === count - 1,
          fetchNext() {},
          // Some rows begin further in, beside their header.
          contentContainerStyle: { paddingStart: index % 2 && 700 },
        }),
      ...given,
    });
  document.body.innerHTML = '<div style="position: fixed; inset: 0"></div>';
  const root = ReactDOM.createRoot(document.body.firstChild);
  const render = (list) =>
    root.render(React.createElement(FocusContainer, { focusKey: 'LIST' }, list));
  render(isColumn ? column(props) : row(props));
  return {
    asked,
    draw: (given) => render(row({ ...props, ...given })),
    enter: () => setFocus('LIST'),
  };
})`;

async function show(options: Options) {
  const set = await openModules();
  const list = (await set.page.evaluateHandle(
    `${showInPage}(${JSON.stringify(options)})`,
  )) as JSHandle<Shown>;
  await set.page.waitForSelector('.card');
  return { ...set, list };
}

test('an arrow that is held runs along 100 cards and back, with no hole and never without a focus', async () => {
  const { page, focus } = await show({ count: 100, props: { forceFocus: true } });
  await page.waitForSelector('[data-focus-key]:focus');
  // Looks at each frame while the key is held.
  await page.evaluate(() => {
    const seen = { frames: 0, withoutFocus: 0, blank: 0 };
    const look = () => {
      seen.frames++;
      if (!document.activeElement?.matches('[data-focus-key]')) seen.withoutFocus++;
      const points = [100, 500, 900, 1300, 1700].map((x) => document.elementFromPoint(x, 90));
      // Between two cards there is a margin, which is no hole.
      if (points.filter((element) => !element?.closest('[data-line]')).length > 0) seen.blank++;
      requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
    Object.assign(globalThis, { seen });
  });

  // Each repeat comes once the page has drawn what it had to, however long that takes.
  const drawn = () =>
    page.evaluate(
      () =>
        new Promise<unknown>((done) => {
          requestAnimationFrame(() => requestIdleCallback(done));
        }),
    );
  for (const [key, last] of [
    ['ArrowRight', 'CARD-99-99'],
    ['ArrowLeft', 'CARD-0-0'],
  ] as const) {
    while ((await focus()) !== last) {
      await page.keyboard.down(key);
      await drawn();
    }
    await page.keyboard.up(key);
  }
  const seen = await page.evaluate(() => (globalThis as unknown as { seen: object }).seen);
  expect(seen).toEqual({ frames: expect.any(Number), withoutFocus: 0, blank: 0 });
}, 60_000);

test('keys that are faster than the drawing pass no card, and lead to one in sight', async () => {
  const { page, focus } = await show({ count: 30, props: { forceFocus: true } });
  await page.waitForSelector('[data-focus-key]:focus');
  await page.evaluate(() => {
    document.body.insertAdjacentHTML(
      'beforeend',
      `<div data-focus-key="BEYOND" tabindex="0"
        style="position:absolute; left:20000px; width:90px; height:170px"></div>`,
    );
    const isAtEnd = () => document.activeElement?.matches('[data-focus-key=CARD-29-29]');
    const press = () => {
      for (let count = 0; count < 10 && !isAtEnd(); count++) {
        const key = new KeyboardEvent('keydown', { key: 'ArrowRight', bubbles: true });
        document.body.dispatchEvent(key);
      }
    };
    // Cards have just been drawn, and nobody has looked where they are.
    new MutationObserver(press).observe(document.body, { childList: true, subtree: true });
    press();
  });
  expect(await focus()).toMatch(/^CARD-/);
  await expect.poll(focus).toBe('CARD-29-29');
  const isInSight = () =>
    page.evaluate(() => {
      const box = document.activeElement?.getBoundingClientRect();
      return box !== undefined && box.left >= 0 && box.right <= innerWidth;
    });
  await expect.poll(isInSight).toBe(true);
});

test('the first card takes the focus once, and not when it is drawn anew', async () => {
  const { page, focus, press } = await show({ count: 40, props: { forceFocus: true } });
  await expect.poll(focus).toBe('CARD-0-0');
  const first = page.locator('[data-focus-key=CARD-0-0]');
  await press(...Array(25).fill('ArrowRight'));
  // Only once the viewer rests.
  await first.waitFor({ state: 'detached' });
  let place = await focus();
  while (!(await first.count())) {
    await press('ArrowLeft');
    place = await focus();
    // Who rests has the cards beside him drawn.
    await page.waitForTimeout(100);
  }
  expect(place).not.toBe('CARD-0-0');
  expect(await focus()).toBe(place);
});

test('the next page is asked for five cards before the end, as long as there is one', async () => {
  const { page, press, list } = await show({ count: 8, props: { forceFocus: true } });
  await page.waitForSelector('[data-focus-key]:focus');
  await press('ArrowRight', 'ArrowRight');
  expect(await list.evaluate(({ asked }) => asked)).toEqual([]);
  await press('ArrowRight');
  expect(await list.evaluate(({ asked }) => asked)).toEqual(['CARD-3-3']);
  await list.evaluate(({ draw }) => draw({ canPaginate: false }));
  await drawn(page);
  await press('ArrowRight');
  expect(await list.evaluate(({ asked }) => asked.length)).toBe(1);
});

test('who presses on at the end has the next page asked for again, since it may have failed', async () => {
  const { page, press, focus, list } = await show({ count: 8, props: { forceFocus: true } });
  const wait = () =>
    page.evaluate(() => {
      const now = performance.now.bind(performance);
      performance.now = () => now() + 5000;
    });
  await expect.poll(focus).toBe('CARD-0-0');
  await press(...Array(7).fill('ArrowRight'));
  expect(await focus()).toBe('CARD-7-7');
  const asked = () => list.evaluate(({ asked }) => asked.splice(0));
  await asked();
  await press('ArrowRight');
  expect(await asked()).toEqual([]);
  await wait();
  await press('ArrowRight', 'ArrowRight');
  expect(await asked()).toEqual(['CARD-7-7']);
  await press('ArrowLeft', 'ArrowLeft');
  await asked();
  await wait();
  await press('ArrowUp');
  expect(await asked()).toEqual([]);
});

test('a column keeps the row with the focus at its place, and each row the card that it was left at', async () => {
  const { page, press, focus } = await show({ count: 12, isColumn: true });
  await page.focus('[data-focus-key]');
  const top = () =>
    atRest(() =>
      page.evaluate(() => Math.round(document.activeElement?.getBoundingClientRect().top ?? 0)),
    );
  await press(...Array(7).fill('ArrowRight'));
  const left = await focus();
  expect(left).toBe('CARD-0-7-7');

  /** No remote is faster than this. */
  const goTo = (row: number, key: string) => {
    const goOn = async () => {
      await press(key);
      return focus();
    };
    return expect.poll(goOn, { interval: 33 }).toContain(`CARD-${row}-`);
  };
  await goTo(4, 'ArrowDown');
  const inTheMiddle = await top();
  expect(inTheMiddle).toBeGreaterThan(200);
  await goTo(6, 'ArrowDown');
  expect(await top()).toBe(inTheMiddle);
  await goTo(11, 'ArrowDown');
  // By now the first row was long taken off the screen.
  await goTo(0, 'ArrowUp');
  await expect.poll(() => page.locator(`[data-focus-key="${left}"]`).count()).toBe(1);
});

test('one step along a row is kept for the way back, though nothing is drawn for it', async () => {
  const { page, press, focus } = await show({ count: 12, isColumn: true });
  await page.focus('[data-focus-key]');
  await press('ArrowRight', 'ArrowDown', 'ArrowUp');
  expect(await focus()).toBe('CARD-0-1-1');
});

test('up and down lead through the same cards, wherever their rows begin', async () => {
  const { page, press, focus } = await show({ count: 12, isColumn: true });
  await page.focus('[data-focus-key]');
  const walk = async (arrow: string) => {
    const seen = [await focus()];
    for (let row = 0; row < 8; row++) {
      // Who is faster than the list waits for it.
      while ((await focus()) === seen.at(-1)) await press(arrow);
      seen.push(await focus());
    }
    return seen;
  };
  const down = await walk('ArrowDown');
  expect(down).toEqual(Array.from({ length: 9 }, (_, row) => `CARD-${row}-0-0`));
  expect(await walk('ArrowUp')).toEqual(down.toReversed());
});

test('a press opens the title that is shown, also when others have taken their places', async () => {
  const titles = (...ids: number[]) => ids.map((videoID) => ({ videoID, title: String(videoID) }));
  const { page, press, list } = await show({
    count: 0,
    props: { data: titles(1, 2), canPaginate: false },
  });
  await list.evaluate(({ draw }, data) => draw({ data }), titles(3, 4));
  await page.waitForSelector('text=4');
  await press('ArrowRight', 'ArrowRight', 'Enter');
  expect(await list.evaluate(({ asked }) => asked)).toEqual(['pressed 4']);
});

test('a card that is gone with the focus leaves its place to the next', async () => {
  const { page, press, focus, list } = await show({ count: 20, props: { forceFocus: true } });
  await expect.poll(focus).toBe('CARD-0-0');
  await press('ArrowRight', 'ArrowRight', 'ArrowRight');
  const place = () =>
    atRest(() => page.evaluate(() => document.activeElement?.getBoundingClientRect().left));
  const before = await place();
  const data = Array.from({ length: 20 }, (_, id) => ({ id, title: `Title ${id}` }));
  await list.evaluate((list, data) => list.draw({ data, extraData: 1 }), data.toSpliced(3, 1));
  await expect.poll(focus).toBe('CARD-4-3');
  expect(await place()).toBe(before);
});

test.each([
  ['the card that was left, wherever it is', [3, 0, 1, 2], 'CARD-2-3'],
  ['the one in its place when it has gone', [0, 1, 3], 'CARD-3-2'],
  ['the last one when none is there', [0, 1], 'CARD-1-1'],
])('the way back into a row that has changed leads to %s', async (_, ids, card) => {
  const { page, focus, list } = await show({ count: 4 });
  await page.locator('[data-focus-key=CARD-2-2]').focus();
  await page.evaluate(() => {
    document.body.insertAdjacentHTML('beforeend', '<div data-focus-key="ELSEWHERE" tabindex="0">');
    document.querySelector<HTMLElement>('[data-focus-key=ELSEWHERE]')?.focus();
  });
  const data = ids.map((id) => ({ id, title: `Title ${id}` }));
  await list.evaluate((list, data) => list.draw({ data, extraData: 1 }), data);
  await page.waitForSelector(`[data-focus-key=${card}]`);
  await list.evaluate((list) => list.enter());
  expect(await focus()).toBe(card);
});
