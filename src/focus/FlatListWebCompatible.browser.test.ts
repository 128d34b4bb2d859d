/*
 * Drives the list with key presses in a browser page and checks the focus, the positions and the
 * requests for further pages. `show` runs the text of `showInPage` in the page and returns a
 * handle, through which a test reads the log, draws the row with other props or moves the focus
 * into it. A focus key such as CARD-4-3 holds the id and then the index of an item, so the two
 * numbers differ once an item before it is gone. In a column, the number of the row precedes them,
 * as in CARD-0-7-7.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';
import { waitForRender, waitUntilStable } from '../../test/waiting';

withTelevision();

/**
 * Reaches the page through `JSON.stringify`, so it can hold only plain values. A function in
 * `props` would be dropped.
 */
interface Options {
  count: number;
  /**
   * Replaces default props of the list. In a column, this applies to the outer list only, not to
   * its rows.
   */
  props?: object;
  /** Whether to display `count` rows with `count` cards each, instead of a single row. */
  isColumn?: boolean;
}

/**
 * This object stays in the page. Tests reach it through `evaluate`, which returns copies, so the
 * log must be emptied inside the page.
 */
interface Shown {
  /**
   * For each request for the next page, the focus key of the focused card. For each selected card, an
   * entry such as "pressed 4".
   */
  log: string[];
  /**
   * Renders a single row with the original props, overridden by these. Props of an earlier call
   * aren't kept, and a list shown as a column would be replaced by a row.
   */
  draw(props: object): void;
  /** Moves the focus to the list. */
  enter(): void;
}

/**
 * This is text because its imports are paths that the page itself loads from the server. All
 * renders share one root, so drawing again updates the mounted list and keeps its state. The
 * default items have an `id` but no `videoID`, so a test that checks "pressed" entries must pass
 * its own data. Rows inside a column get an empty `fetchNext` and therefore log no requests.
 */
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

  const log = [];
  const data = Array.from({ length: count }, (_, id) => ({ id, title: 'Title ' + id }));
  const card = (text, style) => React.createElement('div', { className: 'card', style }, text);
  const row = (given) =>
    React.createElement(FlatListWebCompatible, {
      data,
      horizontal: true,
      focusKeyItemType: 'CARD',
      canPaginate: true,
      fetchNext: () => log.push(document.activeElement.dataset.focusKey),
      onEnterPress: (item) => () => log.push('pressed ' + item.videoID),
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
          // Every other row starts further right, beside a header.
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
    log,
    draw: (given) => render(row({ ...props, ...given })),
    enter: () => setFocus('LIST'),
  };
})`;

/**
 * Resolves once a card is visible. With a `count` of 0, `props` must therefore bring its own
 * `data`, or the wait would time out.
 */
async function show(options: Options) {
  const device = await openModules();
  const list = await runInPage<Shown>(device.page, `${showInPage}(${JSON.stringify(options)})`);
  await device.page.waitForSelector('.card');
  return { ...device, list };
}

test('holding an arrow key moves through 100 cards and back without a gap or a lost focus', async () => {
  const { page, focus } = await show({ count: 100, props: { forceFocus: true } });
  await page.waitForSelector('[data-focus-key]:focus');
  // Check every frame while the key is held: the focus must not get lost, and no gap may appear.
  await page.evaluate(() => {
    const seen = { frames: 0, withoutFocus: 0, blank: 0 };
    const look = () => {
      seen.frames++;
      if (!document.activeElement?.matches('[data-focus-key]')) seen.withoutFocus++;
      // Looks at five places across the row. `elementFromPoint` returns null outside the viewport,
      // which counts as a gap too, so the viewport must be wider than 1700 pixels.
      const points = [100, 500, 900, 1300, 1700].map((x) => document.elementFromPoint(x, 90));
      // Check for a list entry at each point, not for a card, because entries include the margins
      // between the cards.
      if (points.filter((element) => !element?.closest('[data-line]')).length > 0) seen.blank++;
      requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
    // Keeps the counters in the page, where the loop goes on counting until the last `evaluate`
    // reads them.
    Object.assign(globalThis, { seen });
  });

  // Waits until the page is idle, so that even a slow machine has time to render new cards between two
  // key presses.
  const waitForRender = () =>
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
      // Calling `down` again without `up` sends a repeated keydown event, as a held key does.
      await page.keyboard.down(key);
      await waitForRender();
    }
    await page.keyboard.up(key);
  }
  const seen = await page.evaluate(() => (globalThis as unknown as { seen: object }).seen);
  // The number of frames depends on the speed of the machine, so only the two failure counts are
  // compared exactly.
  expect(seen).toEqual({ frames: expect.any(Number), withoutFocus: 0, blank: 0 });
}, 60_000);

test('keys that are faster than the rendering skip no card, and the last focused card is visible', async () => {
  const { page, focus } = await show({ count: 30, props: { forceFocus: true } });
  await page.waitForSelector('[data-focus-key]:focus');
  // Adds a focusable element far to the right. If a press left the list because the next card
  // isn't rendered yet, this element could take the focus, and the check for a CARD key would
  // fail.
  await page.evaluate(() => {
    document.body.insertAdjacentHTML(
      'beforeend',
      `<div data-focus-key="BEYOND" tabindex="0"
        style="position:absolute; left:20000px; width:90px; height:170px"></div>`,
    );
    const isAtEnd = () => document.activeElement?.matches('[data-focus-key=CARD-29-29]');
    const press = () => {
      // Dispatches up to ten presses in one go, without returning to the browser in between. It
      // stops at the last card, because a further press could move on to BEYOND.
      for (let count = 0; count < 10 && !isAtEnd(); count++) {
        const key = new KeyboardEvent('keydown', { key: 'ArrowRight', bubbles: true });
        document.body.dispatchEvent(key);
      }
    };
    // Press the key as soon as cards are rendered, before the list has measured their positions.
    new MutationObserver(press).observe(document.body, { childList: true, subtree: true });
    // Starts the chain: these presses change the page, and each change makes the observer press
    // again.
    press();
  });
  expect(await focus()).toMatch(/^CARD-/);
  await expect.poll(focus).toBe('CARD-29-29');
  const isInSight = () =>
    page.evaluate(() => {
      const box = document.activeElement?.getBoundingClientRect();
      return box !== undefined && box.left >= 0 && box.right <= innerWidth;
    });
  // Poll, because the list may still be scrolling when the last card gets the focus.
  await expect.poll(isInSight).toBe(true);
});

test('the first card takes the focus once, and not again when it is rendered again', async () => {
  const { page, focus, press } = await show({ count: 40, props: { forceFocus: true } });
  await expect.poll(focus).toBe('CARD-0-0');
  const first = page.locator('[data-focus-key=CARD-0-0]');
  // Check the focus after each key press: presses are ignored while the next card isn't rendered yet.
  while ((await focus()) !== 'CARD-25-25') await press('ArrowRight');
  // Wait without pressing a key, because only then does the list remove the first card from the page.
  await first.waitFor({ state: 'detached' });
  let place = await focus();
  while (!(await first.count())) {
    await press('ArrowLeft');
    place = await focus();
    // Pause after each step, so that the list renders the cards beside the focused one.
    await page.waitForTimeout(100);
  }
  // The first card must have been rendered again before the steps reached it. Otherwise the next
  // check couldn't tell a stolen focus from a normal move.
  expect(place).not.toBe('CARD-0-0');
  expect(await focus()).toBe(place);
});

test('the next page is requested five cards before the end, as long as there is one', async () => {
  const { page, press, list } = await show({ count: 8, props: { forceFocus: true } });
  await page.waitForSelector('[data-focus-key]:focus');
  // With 8 cards and a distance of 5, requests start at index 8 - 5 = 3. Two presses reach only
  // index 2, and the third one causes the request.
  await press('ArrowRight', 'ArrowRight');
  expect(await list.evaluate(({ log }) => log)).toEqual([]);
  await press('ArrowRight');
  expect(await list.evaluate(({ log }) => log)).toEqual(['CARD-3-3']);
  await list.evaluate(({ draw }) => draw({ canPaginate: false }));
  await waitForRender(page);
  // Card 4 is also near the end, but `canPaginate` is now false, so the log keeps its single
  // entry.
  await press('ArrowRight');
  expect(await list.evaluate(({ log }) => log.length)).toBe(1);
});

test('further presses on the last card request the next page again, as the request may have failed', async () => {
  const { page, press, focus, list } = await show({ count: 8, props: { forceFocus: true } });
  // Sets the clock of the page 5 seconds ahead instead of waiting, since the list measures its
  // retry delay with `performance.now`. Each call wraps the previous function, so two calls add up
  // to 10 seconds.
  const wait = () =>
    page.evaluate(() => {
      const now = performance.now.bind(performance);
      performance.now = () => now() + 5000;
    });
  await expect.poll(focus).toBe('CARD-0-0');
  await press(...Array(7).fill('ArrowRight'));
  expect(await focus()).toBe('CARD-7-7');
  const takeLog = () => list.evaluate(({ log }) => log.splice(0));
  // Drops the requests that cards 3 to 7 made when they got the focus.
  await takeLog();
  await press('ArrowRight');
  expect(await takeLog()).toEqual([]);
  await wait();
  // The first press comes after the delay and requests the page. It also restarts the delay, so
  // the second press adds nothing.
  await press('ArrowRight', 'ArrowRight');
  expect(await takeLog()).toEqual(['CARD-7-7']);
  // Leaving the last card ends its listening for keys. The later press on Up must therefore
  // request nothing, although the delay is over again.
  await press('ArrowLeft', 'ArrowLeft');
  await takeLog();
  await wait();
  await press('ArrowUp');
  expect(await takeLog()).toEqual([]);
});

test('a column keeps the focused row in the same position, and each row remembers its focused card', async () => {
  const { page, press, focus } = await show({ count: 24, isColumn: true });
  // Without `forceFocus`, no card takes the focus by itself, so the test has to set it.
  await page.focus('[data-focus-key]');
  const top = () =>
    waitUntilStable(() =>
      page.evaluate(() => Math.round(document.activeElement?.getBoundingClientRect().top ?? 0)),
    );
  await press(...Array(7).fill('ArrowRight'));
  const left = await focus();
  expect(left).toBe('CARD-0-7-7');

  /** Presses the key every 33 ms until the row has the focus. No remote repeats a key faster. */
  const goTo = (row: number, key: string) => {
    const goOn = async () => {
      await press(key);
      return focus();
    };
    // Each poll presses the key before it looks at the focus, so there is at least one press. The
    // hyphen after the row number keeps row 2 apart from row 23.
    return expect.poll(goOn, { interval: 33 }).toContain(`CARD-${row}-`);
  };
  await goTo(4, 'ArrowDown');
  const inTheMiddle = await top();
  // Rules out that the rows match merely because they all sit at the top edge.
  expect(inTheMiddle).toBeGreaterThan(200);
  await goTo(6, 'ArrowDown');
  expect(await top()).toBe(inTheMiddle);
  await goTo(23, 'ArrowDown');
  // Wait until the list has removed the first row from the page. When that row is rendered again, it
  // must still know its last focused card.
  await page.locator(`[data-focus-key="${left}"]`).waitFor({ state: 'detached' });
  await goTo(0, 'ArrowUp');
  expect(await focus()).toBe(left);
});

test('a row remembers its focused card after a single step, although nothing is rendered for it', async () => {
  const { page, press, focus } = await show({ count: 12, isColumn: true });
  await page.focus('[data-focus-key]');
  // Row 1 starts 700 pixels further right. Going up from there, card 2 of row 0, at 2 × 320 = 640
  // pixels, is nearer than card 1 at 320, so the row's memory has to decide and not the position.
  await press('ArrowRight', 'ArrowDown', 'ArrowUp');
  expect(await focus()).toBe('CARD-0-1-1');
});

test('Up and Down move through the same cards, even if their rows start at different positions', async () => {
  const { page, press, focus } = await show({ count: 12, isColumn: true });
  await page.focus('[data-focus-key]');
  // Returns the focus keys of nine rows: the one at the start and one for each of eight steps.
  const walk = async (arrow: string) => {
    const seen = [await focus()];
    for (let row = 0; row < 8; row++) {
      // Press again until the focus moves, since the next row may not be rendered yet.
      while ((await focus()) === seen.at(-1)) await press(arrow);
      seen.push(await focus());
    }
    return seen;
  };
  const down = await walk('ArrowDown');
  expect(down).toEqual(Array.from({ length: 9 }, (_, row) => `CARD-${row}-0-0`));
  expect(await walk('ArrowUp')).toEqual(down.toReversed());
});

test('selecting a card opens the title that it displays, also after the list has got other titles', async () => {
  // These items have no `id`, so the list falls back to `videoID` for their keys.
  const titles = (...ids: number[]) => ids.map((videoID) => ({ videoID, title: String(videoID) }));
  const { page, press, list } = await show({
    count: 0,
    props: { data: titles(1, 2), canPaginate: false },
  });
  await list.evaluate(({ draw }, data) => draw({ data }), titles(3, 4));
  await page.waitForSelector('text=4');
  // The presses end on the second and last card. An entry "pressed 2" would mean that this place
  // still had the handler of its former title.
  await press('ArrowRight', 'ArrowRight', 'Enter');
  expect(await list.evaluate(({ log }) => log)).toEqual(['pressed 4']);
});

test('when the focused card is removed, the next one gets the focus in the same position', async () => {
  const { page, press, focus, list } = await show({ count: 20, props: { forceFocus: true } });
  await expect.poll(focus).toBe('CARD-0-0');
  await press('ArrowRight', 'ArrowRight', 'ArrowRight');
  const place = () =>
    waitUntilStable(() =>
      page.evaluate(() => document.activeElement?.getBoundingClientRect().left),
    );
  const before = await place();
  // Equals the data that the page has created, so the removed item is the only difference.
  const data = Array.from({ length: 20 }, (_, id) => ({ id, title: `Title ${id}` }));
  await list.evaluate((list, data) => list.draw({ data, extraData: 1 }), data.toSpliced(3, 1));
  // Without the item at index 3, the item with id 4 moves from index 4 to index 3.
  await expect.poll(focus).toBe('CARD-4-3');
  expect(await place()).toBe(before);
});

// The numbers are the ids of the four original cards in their new order, after card 2 had the
// focus. In [3, 0, 1, 2] it is now at index 3, hence CARD-2-3. In [0, 1, 3] it is gone, and id 3
// has its index 2. In [0, 1] there is no index 2, so the last card is expected.
test.each([
  ['the same card at its new position', [3, 0, 1, 2], 'CARD-2-3'],
  ['the card that has taken its place', [0, 1, 3], 'CARD-3-2'],
  ['the last card if the row has become too short', [0, 1], 'CARD-1-1'],
])('the focus returns to a row that has changed: to %s', async (_, ids, card) => {
  const { page, focus, list } = await show({ count: 4 });
  await page.locator('[data-focus-key=CARD-2-2]').focus();
  // Moves the focus out of the list before the data changes, so that `enter` has to find the card
  // from what the list remembers.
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
