/*
 * Renders small trees of controls and groups in a real page, moves the focus by key, by arrow key
 * or by removing controls, and reads the key of the control that ends up with it. The callbacks
 * passed to `evaluate` run in the page, so test values reach them as arguments. Where the focus
 * moves some time after a render or a change of screen, the tests poll for it; where it must have
 * moved already or must stay, they read it once.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';
import { waitForRender } from '../../test/waiting';

withTelevision();

test.each([
  ['to the control with the key', {}, 'B2', 'B2'],
  ['to the control of a group that had it last', {}, 'B', 'B3'],
  [
    'to the preferred control of a group that remembers none',
    { saveLastFocusedChild: false },
    'B',
    'B2',
  ],
  ['nowhere if the group is not focusable', { focusable: false }, 'B', 'A1'],
  ['back to where the viewer was if the key is unknown', {}, 'GONE', 'A1'],
])('setFocus moves the focus %s', async (_, props, key, to) => {
  const { testPage, setFocus, focus } = await openTestPage();
  await testPage.evaluate(({ render, group, control }, props) => {
    const b = { focusKey: 'B', preferredChildFocusKey: 'B2', ...props };
    render(control('A1'), group(b, control('B1'), control('B2'), control('B3')));
  }, props);
  // Gives B a last focused control, then moves the focus out of B. With the focus still inside,
  // `setFocus('B')` would return early and test nothing.
  await setFocus('B3');
  await setFocus('A1');
  await setFocus(key);
  expect(await focus()).toBe(to);
});

test('a group focuses its preferred control first, and does not move a focus that is inside already', async () => {
  const { testPage, setFocus, focus } = await openTestPage();
  await testPage.evaluate(({ render, group, control }) => {
    // INNER names no preferred control, so the search that starts at B goes through INNER to its
    // first control, B2.
    const inner = group({ focusKey: 'INNER' }, control('B2'), control('B3'));
    const b = { focusKey: 'B', preferredChildFocusKey: 'INNER' };
    render(control('A1'), group(b, control('B1'), inner));
  });
  await setFocus('B');
  expect(await focus()).toBe('B2');
  await setFocus('B1');
  // B is now one of the groups around the focused control, so `setFocus` returns before it looks
  // for a target.
  await setFocus('B');
  expect(await focus()).toBe('B1');
});

test.each([
  ['cannot leave a focus boundary', [], 'INNER'],
  ['can leave a focus boundary on its open side', ['up'], 'ABOVE'],
] as const)('an arrow key %s', async (_, openSides, up) => {
  const { testPage, press, setFocus, focus } = await openTestPage();
  await testPage.evaluate(({ render, group, control }, openSides) => {
    const boundary = { isFocusBoundary: true, boundaryExcludedDirections: openSides };
    // The group between the boundary and INNER is no boundary itself, so the check of an arrow key
    // has to look further out than the direct parent.
    render(control('ABOVE'), group(boundary, group({}, control('INNER'))), control('BELOW'));
  }, openSides);
  await setFocus('INNER');
  await press('ArrowDown');
  expect(await focus()).toBe('INNER');
  await press('ArrowUp');
  expect(await focus()).toBe(up);
});

test('a screen that is not rendered yet gets the focus once it is, unless the viewer has moved on', async () => {
  const { page, testPage, press, setFocus, focus } = await openTestPage();
  const renderWith = (name?: string) =>
    testPage.evaluate(({ render, group, control }, name) => {
      const late = name && group({ focusKey: `SCREEN-${name}` }, control(name));
      render(control('A1'), control('A2'), late);
    }, name);
  await renderWith();
  await setFocus('A1');
  // No entry has this key yet, so the focus stays on A1 and the key is kept as pending.
  // Registering the control LATE then queues another attempt, which runs once the group around it
  // is registered too.
  await setFocus('SCREEN-LATE');
  await renderWith('LATE');
  await expect.poll(focus).toBe('LATE');

  await setFocus('A1');
  await setFocus('SCREEN-LATER');
  // Moving to A2 clears the pending key, so the screen that appears next finds no request to
  // fulfil.
  await press('ArrowDown');
  await renderWith('LATER');
  // Polling would pass at once here, because A2 has the focus already. Only after the render has
  // settled does the check show that LATER didn't take it.
  await waitForRender(page);
  expect(await focus()).toBe('A2');
});

test.each([
  ['control', { forceFocus: true }, {}],
  ['group', {}, { shouldStealFocus: true }],
])(
  'a %s that requests the focus on a hidden screen gets it when the screen is visible again',
  async (_, props, groupProps) => {
    const { testPage, setFocus, focus } = await openTestPage();
    const renderWith = (late: boolean) =>
      testPage.evaluate(
        ({ render, screen, group, control }, [late, props, groupProps]) => {
          const requester = late && group(groupProps, control('LATE', props));
          render(screen({ screenName: 'Playlist' }, control('ONE'), control('TWO'), requester));
        },
        [late, props, groupProps] as const,
      );
    const show = (name: 'Playlist' | 'Season') =>
      testPage.evaluate(({ navigate }, name) => navigate(name), name);
    await renderWith(false);
    // Makes TWO the control that the screen remembers, so that LATE can only win if a request
    // counts more than the last focused control.
    await setFocus('TWO');
    await show('Season');
    // Wait until the other screen has the focus, so that LATE is rendered while its own screen is
    // hidden and its request fails.
    await expect.poll(focus).toBe('SECOND');
    await renderWith(true);
    expect(await focus()).toBe('SECOND');
    await show('Playlist');
    await expect.poll(focus).toBe('LATE');
  },
);

test('when the focused control is removed, the focus moves to its neighbour, its group or any other control', async () => {
  const { testPage, setFocus, focus } = await openTestPage();
  const drawOnly = (...keys: string[]) =>
    testPage.evaluate(({ render, group, control }, keys) => {
      const some = (...wanted: string[]) =>
        wanted.filter((key) => keys.includes(key)).map((key) => control(key));
      // The group ROW exists only while it has controls, so removing the last of them removes the
      // group as well.
      const row = keys.some((key) => key.startsWith('ROW'));
      render(
        ...some('FIRST'),
        group(
          { focusKey: 'PAGE' },
          row && group({ focusKey: 'ROW' }, ...some('ROW1', 'ROW2', 'ROW3')),
          some('PAGE1'),
        ),
      );
    }, keys);
  await drawOnly('FIRST', 'ROW1', 'ROW2', 'ROW3', 'PAGE1');
  await setFocus('ROW3');
  // ROW2 has the same parent as the removed control, so it is chosen before any group is searched.
  await drawOnly('FIRST', 'ROW1', 'ROW2', 'PAGE1');
  await expect.poll(focus).toBe('ROW2');
  // ROW is gone along with its controls, so the search skips it and continues in PAGE. PAGE
  // remembers only ROW, so the nearest control left in it is chosen.
  await drawOnly('FIRST', 'PAGE1');
  await expect.poll(focus).toBe('PAGE1');
  await drawOnly('FIRST');
  await expect.poll(focus).toBe('FIRST');
});

test('when the focused row and the previous one are removed, the nearest row gets the focus', async () => {
  const { testPage, setFocus, focus } = await openTestPage();
  const drawRows = (...rows: string[]) =>
    testPage.evaluate(({ render, group, control }, rows) => {
      render(
        group(
          { focusKey: 'PAGE' },
          ...rows.map((row) => group({ focusKey: row }, control(`${row}1`))),
        ),
      );
    }, rows);
  await drawRows('A', 'B', 'C', 'D', 'E');
  // Fills both places in the memory of PAGE, which becomes D, C. As both rows are then removed,
  // distance decides: E is one row away from D, B is two.
  await setFocus('C');
  await setFocus('D');
  await drawRows('A', 'B', 'E');
  await expect.poll(focus).toBe('E1');
});

test('when a focused message is removed, the focus returns to where it was before', async () => {
  const { testPage, setFocus, focus } = await openTestPage();
  const renderWith = (hasMessage: boolean) =>
    testPage.evaluate(({ render, group, control }, hasMessage) => {
      const message = hasMessage && group({ focusKey: 'MESSAGE' }, control('AGAIN'));
      const rows = ['A', 'B'].map((row) =>
        group({ focusKey: row }, control(`${row}1`), control(`${row}2`)),
      );
      render(control('MENU'), group({ focusKey: 'PAGE' }, message, rows));
    }, hasMessage);
  await renderWith(true);
  await setFocus('B2');
  // MENU is outside PAGE, so PAGE still remembers row B. Focusing AGAIN makes its memory MESSAGE,
  // B; once MESSAGE is removed, B comes next, and B itself remembers B2.
  await setFocus('MENU');
  await setFocus('AGAIN');
  await renderWith(false);
  await expect.poll(focus).toBe('B2');
});
