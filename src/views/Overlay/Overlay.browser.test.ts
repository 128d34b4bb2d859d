/*
 * Drives a page with key presses and checks where the focus goes when overlays open, load slowly,
 * fail or close. Each test starts from `openScreen`, which leaves the focus on the button `TWO`,
 * so a later `TWO` shows that the screen got its focus back. `openSlowly` and `confirmAction`
 * build on it: one holds back the code of an overlay, the other the end of an action. Most checks
 * poll, because the page renders on its own time.
 */
import { expect, test } from 'vitest';
import labels from '../../../config/labels';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import { holdRequests, waitForRender } from '../../../test/waiting';
import { Overlays } from '../../lib/store/overlay/overlays';

withTelevision();

/**
 * This is only a type. The object itself lives in the page, not in the test process.
 */
type Host = typeof import('../../../test/pages/overlays').overlays;

/** Opens a screen whose second button has the focus, without an overlay. */
async function openScreen() {
  const { page, press, focus } = await openModules();
  await page.goto(new URL('/test/pages/overlays.html', page.url()).href);
  await expect.poll(focus).toBe('ONE');
  // Leave the button that has the focus at the start. Otherwise a restored focus would look the
  // same as one that fell back to the first button.
  await press('ArrowDown');
  const host = await runInPage<Host>(
    page,
    `import('/test/pages/overlays.tsx').then(({ overlays }) => overlays)`,
  );
  // `evaluate` takes a single argument and serialises it, hence the tuple. A payload given to
  // `open` therefore can't contain functions; tests that need a callback create it inside the
  // page.
  const open = (route: string, payload?: object) =>
    host.evaluate(
      (host, [route, payload]) => host.openOverlay?.(route as never, payload as object),
      [route, payload] as const,
    );
  const text = () => page.locator('[role=dialog]').innerText();
  return { page, press, focus, host, open, text };
}

/**
 * `count` doesn't wait, so call this after polling for the focus that follows the closing.
 */
const isClosed = async ({ page }: Awaited<ReturnType<typeof openScreen>>) =>
  (await page.locator('[role=dialog]').count()) === 0;

// The last column is the button that has the focus in the end. `focusKeyOnClose` takes precedence
// over the button that had it before.
test.each([
  ['where it was', Overlays.GenericOverlay, {}, 'TWO'],
  ['where it was, also after a panel of the player', Overlays.Watchlist, { contentId: 7 }, 'TWO'],
  ['to the given key', Overlays.GenericOverlay, { focusKeyOnClose: 'ONE' }, 'ONE'],
])('the back key closes an overlay, and the focus returns %s', async (_, route, payload, key) => {
  const screen = await openScreen();
  await screen.open(route, payload);
  await screen.page.waitForSelector('[role=dialog] *');
  // Try to leave the overlay with the arrows first. On the screen below, `ArrowUp` would lead from
  // `TWO` to `ONE`.
  await screen.press('ArrowUp', 'ArrowLeft', 'Escape');
  await expect.poll(screen.focus).toBe(key);
  expect(await isClosed(screen)).toBe(true);
});

test('an overlay that was closed with its session has no effect on the state of the next one', async () => {
  const { page, press, focus, host, open } = await openScreen();
  await open(Overlays.GenericOverlay, { description: 'For the one before' });
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
  await host.evaluate((host) => host.startClosingOverlay?.(true));
  const state = () => host.evaluate((host) => [host.isOverlayOpen, host.isOverlayClosing]);
  await expect.poll(state).toEqual([true, true]);
  // Dispatch directly to the store, without `openOverlay`. The context then still remembers the
  // payload of the first overlay as both opened and closing.
  await page.evaluate(`Promise.all([
    import('/src/lib/store/core/holder.ts'),
    import('/src/lib/store/core/session.ts'),
    import('/src/lib/store/overlay/slice.ts'),
  ]).then(([{ getStore }, { SessionActions }, { OverlayActions }]) => {
    getStore().dispatch(SessionActions.accountChanged());
    const payload = { description: 'For the next one' };
    getStore().dispatch(OverlayActions.loadOverlay({ route: 'overlay/genericOverlay', payload }));
  })`);
  await page.getByText('For the next one').waitFor();
  // The flags compare payloads by identity. The new payload is neither the opened nor the closing
  // one, so both are false although an overlay is visible, and the back key works again.
  expect(await state()).toEqual([false, false]);
  await press('Escape');
  await page.getByText('For the next one').waitFor({ state: 'detached' });
});

test('an overlay replaces the previous one, and the screen gets the focus back', async () => {
  const screen = await openScreen();
  const { press, focus, open, text } = screen;
  await open(Overlays.GenericOverlay, { description: 'The first' });
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
  await open(Overlays.GenericOverlay, { description: 'The second' });
  // Both overlays use the same focus key, so only the text tells that the second one has replaced
  // the first.
  await expect.poll(text).toContain('The second');
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
  await press('ArrowDown', 'ArrowUp', 'ArrowLeft', 'ArrowRight', 'Enter');
  await expect.poll(focus).toBe('TWO');
  expect(await isClosed(screen)).toBe(true);
});

// The three rows fail at different points: no view for the route, a module whose request is
// aborted, and an object as the title, which React can't render. `CrashBoundary` has to catch each
// of them.
test.each([
  ['is unknown', Overlays.ExitApp, {}],
  ['cannot be loaded', Overlays.ForgotPin, {}],
  ['cannot be rendered', Overlays.VideoDescription, { title: { no: 'text' } }],
])(
  'an overlay that %s closes with an error message, and the client stays usable',
  async (_, route, payload) => {
    const screen = await openScreen();
    const { page, press, focus, open } = screen;
    await page.route('**/ForgotPinOverlay.tsx*', (request) => request.abort());
    await open(route, payload);
    await expect.poll(focus).toBe('DIALOG-OK');
    expect(await page.textContent('dialog')).toBe('Sorry, something went wrong.OK');
    await press('Enter');
    await expect.poll(focus).toBe('TWO');
    // The screen must still react to the arrows after the failure.
    await press('ArrowUp');
    expect(await focus()).toBe('ONE');
  },
);

/**
 * Opens an overlay whose code isn't loaded before the test calls `load`. `passed` returns how many
 * presses of the back key the overlay hasn't handled.
 */
async function openSlowly(route: string, file: string) {
  const screen = await openScreen();
  const { page, open } = screen;
  // Hold the requests before opening the overlay, because opening it is what requests the code.
  const load = await holdRequests(page, `**/${file}.tsx*`);
  const passed = await page.evaluateHandle(`import('/src/platform/remote.ts').then((remote) => {
    const passed = [];
    remote.onUnclaimedBackKey(() => passed.push('back'));
    return passed;
  })`);
  await open(route);
  // `jsonValue` copies the array on each call, so `passed` returns the count at that moment.
  return { ...screen, load, passed: async () => ((await passed.jsonValue()) as string[]).length };
}

test('the back key does not reach the screen below an overlay that is loading or verifying a purchase', async () => {
  const { page, press, load, passed } = await openSlowly(Overlays.Loading, 'LoadingOverlay');
  // The code is still held back here, so the handler in `OverlayContent` has to take this press.
  await press('Escape');
  load();
  await page.waitForSelector('text=Verifying');
  // Now the overlay itself is visible. It has to ignore the back key as well, and its button does
  // nothing on Enter.
  await press('Escape', 'ArrowDown', 'Enter');
  expect(await page.locator('text=Verifying').count()).toBe(1);
  expect(await passed()).toBe(0);
});

test('the back key closes an overlay while its code is loading, and a double press does not leave the screen', async () => {
  const screen = await openSlowly(Overlays.GenericOverlay, 'GenericOverlay');
  const { page, focus, load, passed } = screen;
  await page.keyboard.press('Escape');
  // The first press closes the overlay. The second follows at once and must not count as
  // unclaimed, which the check of `passed` confirms.
  await page.keyboard.press('Escape');
  await expect.poll(focus).toBe('TWO');
  expect(await isClosed(screen)).toBe(true);
  // Start waiting before `load` releases the request. Otherwise the response could arrive
  // unnoticed.
  const code = page.waitForResponse('**/GenericOverlay.tsx*');
  load();
  await code;
  await waitForRender(page);
  // Code that arrives late must not bring the closed overlay back.
  expect(await isClosed(screen)).toBe(true);
  expect(await passed()).toBe(0);

  await screen.open(Overlays.GenericOverlay);
  await expect.poll(focus).toBe('OVERLAY_GENERIC_ACTION');
});

/**
 * Opens an overlay and confirms its action. The action is pending until the test calls `succeed` or
 * `fail`.
 */
async function confirmAction(payload: object) {
  const screen = await openScreen();
  // Create the action in the page, because a function can't be passed there. `end` receives the
  // functions of the promise only when the action starts; until then, `succeed` and `fail` do
  // nothing.
  const end = await screen.host.evaluateHandle((host, payload) => {
    const end = { resolve: () => {}, reject: () => {} };
    const action = () =>
      new Promise<void>((resolve, reject) => {
        Object.assign(end, { resolve, reject });
      });
    const label = 'logoutConfirmation';
    const more = { action, actionButtonLabel: 'Yes', closeLabel: 'No' };
    // `payload` comes last, so a test can override the defaults.
    host.openOverlay?.('overlay/genericOverlay', { label, ...more, ...payload });
    return end;
  }, payload);
  await expect.poll(screen.focus).toBe('OVERLAY_GENERIC_MESSAGE');
  await screen.press('ArrowRight');
  expect(await screen.focus()).toBe('OVERLAY_GENERIC_ACTION');
  await screen.press('ArrowLeft', 'Enter');
  // The button `NO` is gone while the action is pending. Its absence shows that the action has
  // started.
  await expect.poll(screen.text).not.toContain('NO');
  return {
    ...screen,
    succeed: () => end.evaluate((end) => end.resolve()),
    fail: () => end.evaluate((end) => end.reject()),
  };
}

const { logoutConfirmation: question, errorOccurredPleaseTryAgain: failure } =
  labels.translations.en_US;

// The last column lists the remaining lines: the message and the button. A failure ignores
// `closeOnSuccess` and replaces the description.
test.each([
  ['succeeds', 'succeed', {}, [question, 'NO']],
  ['succeeds with its own message', 'succeed', { successLabel: 'Done' }, ['Done', 'NO']],
  ['fails', 'fail', { closeOnSuccess: true }, [failure, 'NO']],
  ['fails below a description', 'fail', { description: 'Why' }, [failure, 'NO']],
] as const)(
  'a confirmed action that %s leaves only the button to close the overlay',
  async (_, end, payload, lines) => {
    const screen = await confirmAction(payload);
    await screen[end]();
    await expect.poll(screen.focus).toBe('OVERLAY_GENERIC_ACTION');
    expect((await screen.text()).split(/\n+/)).toEqual(lines);
    await screen.press('Enter');
    await expect.poll(screen.focus).toBe('TWO');
  },
);

test('a successful action closes its own overlay, but not a later one', async () => {
  const first = await confirmAction({ closeOnSuccess: true });
  await first.succeed();
  await expect.poll(first.focus).toBe('TWO');
  expect(await isClosed(first)).toBe(true);

  const second = await confirmAction({ closeOnSuccess: true });
  // The back key closes this overlay while its action is still pending.
  await second.press('Escape');
  await expect.poll(second.focus).toBe('TWO');
  await second.open(Overlays.GenericOverlay, { description: 'Later' });
  await expect.poll(second.focus).toBe('OVERLAY_GENERIC_ACTION');
  await second.succeed();
  // Nothing should change, so there is nothing to poll for. Give a wrong closing the time to show.
  await waitForRender(second.page);
  expect(await second.text()).toContain('Later');
});

test.each([
  ['both buttons', {}, ['GO BACK', 'CLOSE'], 'CLOSE'],
  ['a button to go back only', { closeButton: false }, ['GO BACK'], 'GO BACK'],
  ['no button', { goBackButton: false, closeButton: false }, [], undefined],
])('an error with %s', async (_, payload, buttons, focused) => {
  const { page, press, focus, open } = await openScreen();
  await open(Overlays.Error, { ...payload, code: 1, metadata: { error: 'E-7' } });
  await page.waitForSelector('text=Unfortunately, you are offline');
  await page.waitForSelector('text=ERR : E-7');
  expect(await page.locator('[role=dialog] [role=button]').allInnerTexts()).toEqual(buttons);
  const dialog = page.locator('[role=dialog] [role=button]:focus');
  // Without a focused button the array is empty, and its first element is `undefined`, as in the
  // last row.
  expect((await dialog.allInnerTexts())[0]).toBe(focused);
  // Enter closes the error only from `CLOSE`. In the other cases the back key has to do it.
  await press(focused === 'CLOSE' ? 'Enter' : 'Escape');
  await expect.poll(focus).toBe('TWO');
});

test('"Go back" calls the given callback, and the error stays open until it is closed', async () => {
  const { page, press, focus, host } = await openScreen();
  const gone = await host.evaluateHandle((host) => {
    const gone: string[] = [];
    host.openOverlay?.('overlay/errorMsg', { goBackCallback: () => gone.push('back') });
    return gone;
  });
  await page.waitForSelector('text=Sorry, something went wrong.');
  // `CLOSE` has the focus at first, and `GO BACK` is above it.
  await press('ArrowUp', 'Enter');
  expect(await gone.jsonValue()).toEqual(['back']);
  await press('ArrowDown', 'Enter');
  await expect.poll(focus).toBe('TWO');
});

test('a language that cannot be loaded causes an error message, and the screen stays the same', async () => {
  const screen = await openScreen();
  const { page, press, focus, open } = screen;
  await open(Overlays.LanguageToggle);
  await expect.poll(focus).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-en');
  // English is the first option, so left and up have no target and the focus stays. Only the last
  // key moves it, to German.
  await press('ArrowLeft', 'ArrowUp', 'ArrowRight');
  expect(await focus()).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-de');
  await press('Enter');
  // Expect an error message: the texts can't be loaded, because this page has no service.
  await expect.poll(focus).toBe('DIALOG-OK');
  expect(await page.textContent('dialog')).toBe('Sorry, something went wrong.Display LanguageOK');
  await press('Enter');
  await expect.poll(focus).toBe('TWO');
  expect(await isClosed(screen)).toBe(true);
});

test('the current language has the focus at first, and choosing it changes nothing', async () => {
  const { page, press, focus, open } = await openScreen();
  // Set the locale before the overlay opens, so that the focus starts on German instead of the
  // first option.
  await page.evaluate(`import('/src/platform/Platform.ts').then(({ Platform }) =>
    Platform.setLocale('de_AT'))`);
  await open(Overlays.LanguageToggle);
  await expect.poll(focus).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-de');
  await press('Enter');
  // Expect no error: the client must not load the texts of the current language again. That would fail,
  // because this page has no service.
  await expect.poll(focus).toBe('TWO');
});
