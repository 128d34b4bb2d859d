/*
 * Checks how single controls get, report, keep and regain the focus. The tests draw a control
 * again with other props to change it while it is mounted, or clear the page first to mount it
 * anew. Where timing matters, they wait for longer than a screen takes to restore its focus, or
 * block the page so that a key press and a timer run back to back.
 */
import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';
import { waitForRender } from '../../test/waiting';

withTelevision();

test('a control reports when it gets and loses the focus, unless onBecameFocused replaces this', async () => {
  const { testPage, press, setFocus, takeRecords } = await openTestPage();
  await testPage.evaluate(({ render, control, records }) => {
    const telling = (name: string) => ({
      onFocusChange: (focused: boolean) => records.push(`${name} ${focused}`),
      onEnterPress: () => records.push(`${name} pressed`),
    });
    // These replace the default callbacks, which are what calls onFocusChange, so the records show
    // 'own focus' in place of 'two true'.
    const own = { onBecameFocused: () => records.push('own focus'), onBecameBlurred: () => {} };
    render(control('ONE', telling('one')), control('TWO', { ...telling('two'), ...own }));
  });
  await setFocus('ONE');
  await press('Enter', 'ArrowDown');
  expect(await takeRecords()).toEqual(['one true', 'one pressed', 'one false', 'own focus']);
});

test('a control takes the focus each time that forceFocus becomes true, but not while it is disabled', async () => {
  const { testPage, press, focus } = await openTestPage();
  const drawTwo = (props: { forceFocus?: boolean; disabled?: boolean }) =>
    testPage.evaluate(({ render, control }, props) => {
      const children = (focused: boolean) => `two ${focused}`;
      render(control('ONE'), control('TWO', { ...props, children }), control('THREE'));
    }, props);
  await drawTwo({ forceFocus: true });
  expect(await focus()).toBe('TWO');
  await press('ArrowUp');
  // Go through false first: forceFocus acts on a change to true, so drawing true again would leave
  // the focus on ONE.
  await drawTwo({ forceFocus: false });
  await drawTwo({ forceFocus: true });
  expect(await focus()).toBe('TWO');

  // A disabled control renders only its children, so its focusable view goes away. The focus may
  // land on either neighbour; up and then down ends on THREE from both, and shows that TWO is
  // skipped.
  await drawTwo({ forceFocus: true, disabled: true });
  await expect.poll(focus).not.toBe('TWO');
  await press('ArrowUp', 'ArrowDown');
  expect(await focus()).toBe('THREE');
  // Enabling TWO mounts its view again, so forceFocus takes effect although its value was true
  // throughout.
  await drawTwo({ forceFocus: true });
  expect(await focus()).toBe('TWO');
});

test('a screen restores its focus at once, and lets the viewer move on from there', async () => {
  const { testPage, press, setFocus, focus } = await openTestPage();
  const drawAnew = () =>
    testPage.evaluate(({ render, screen, control }) => {
      // Clear the page first, so that the screen and its controls mount anew instead of being
      // updated.
      render();
      render(screen({}, control('ONE'), control('TWO'), control('THREE')));
    });
  await drawAnew();
  await setFocus('TWO');
  await testPage.evaluate(({ navigate }) => navigate('Season'));
  await expect.poll(focus).toBe('SECOND');
  await drawAnew();
  await testPage.evaluate(({ navigate }) => navigate('Playlist'));
  await expect.poll(focus).not.toBe('SECOND');
  // Read the focus once instead of polling: a stop on another control on the way from SECOND to
  // TWO must fail the test.
  expect(await focus()).toBe('TWO');
  await press('ArrowDown');
  // Wait for longer than a screen takes to restore its focus, to test that the screen doesn't do this
  // again.
  await setTimeout(500);
  expect(await focus()).toBe('THREE');
});

test.each([
  ['a control with a key', 'TWO', {}],
  ['a control without a key', 'unnamed', { focusKey: undefined, testID: 'unnamed' }],
])(
  'the focus stays on %s that the viewer moves to just before the screen restores its focus',
  async (_, to, props) => {
    const { page, testPage } = await openTestPage();
    await testPage.evaluate(({ render, screen, group, control }, props) => {
      render(screen({}, group({ shouldStealFocus: true }, control('ONE'), control('TWO', props))));
      // Block the page for a moment. The key press and the timer that restores the focus are then
      // handled directly after each other, without a render in between.
      globalThis.setTimeout(() => {
        // The loop runs from about 200 to 400 ms, so the key press due at 301 ms has to wait and
        // is handled right after it.
        const end = performance.now() + 200;
        while (performance.now() < end);
      }, 200);
      const key = new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true });
      return new Promise<void>((done) =>
        globalThis.setTimeout(() => {
          document.activeElement?.dispatchEvent(key);
          done();
        }, 301),
      );
    }, props);
    await waitForRender(page);
    const reached = await page.evaluate(() => {
      // The control without a key gets a generated one, so its testID identifies it; the other has
      // no testID and is known by its key.
      const { testid, focusKey } = (document.activeElement as HTMLElement).dataset;
      return testid ?? focusKey;
    });
    expect(reached).toBe(to);
  },
);

test('a control whose key changes is found and remembered by the new key', async () => {
  const { testPage, setFocus, focus } = await openTestPage();
  const drawKey = (focusKey: string) =>
    testPage.evaluate(({ render, control }, focusKey) => {
      // The constant React key keeps the control mounted while its focusKey changes, so the
      // focused view stays the same.
      render(control('ONE'), control('TWO', { key: 'same', focusKey } as object));
    }, focusKey);
  await drawKey('OLD');
  await setFocus('OLD');
  await drawKey('NEW');
  expect(await focus()).toBe('NEW');
  expect(await testPage.evaluate(({ currentFocusKeyRef }) => currentFocusKeyRef.current)).toBe(
    'NEW',
  );
});
