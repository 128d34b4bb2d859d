/*
 * Checks how key presses turn into remote events, focus changes and button presses in a real page.
 * The page collects everything in one global array, `lines`, which the tests read and empty
 * between steps, so each expectation covers only what happened since the last read. Several tests
 * depend on the time between presses, so their waits and the order of their keys are part of what
 * they check.
 */
import { expect, test } from 'vitest';
import { televisions } from '../../config/televisions';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/** Opens a page with two buttons. The page records each event of the remote and each pressed button. */
async function listen() {
  const device = await openModules();
  await device.page.setContent(`
    <button data-focus-key="one" onclick="lines.push('pressed one')">One</button>
    <button data-focus-key="two" onclick="lines.push('pressed two')">Two</button>
    <script>var lines = [];</script>`);
  // Each recorded event names the focused button, so the tests need a known start.
  await device.page.focus('[data-focus-key=one]');
  const remote = await device.load<typeof import('./remote')>('platform/remote');
  await remote.evaluate(({ connectRemote, onRemoteEvent }) => {
    connectRemote();
    onRemoteEvent(({ eventType, eventKeyAction }) => {
      const focus = document.activeElement?.getAttribute('data-focus-key');
      lines.push(`${eventType} ${eventKeyAction} at ${focus}`);
    });
  });
  // `splice(0)` returns the lines and empties the array in one step, so no line is read twice.
  return { ...device, remote, readLines: () => device.page.evaluate(() => lines.splice(0)) };
}
/**
 * Exists only for the type checker. The script in the page creates the variable with `var`, which
 * makes it a global that evaluated functions can reach.
 */
declare const lines: string[];

test('listeners are called for a press before the focus moves, and for its release', async () => {
  const { press, readLines } = await listen();
  await press('ArrowRight', 'MediaPlayPause');
  // Action 0 is the press and 1 the release. The arrow key's press still sees the first button
  // focused, while its release already sees the second.
  expect(await readLines()).toEqual([
    'right 0 at one',
    'right 1 at two',
    'playPause 0 at two',
    'playPause 1 at two',
  ]);
});

test('Enter presses a control once, and only if the control had the focus when the key went down', async () => {
  const { page, press, readLines } = await listen();
  await press('Enter');
  expect((await readLines()).filter((line) => line.startsWith('pressed'))).toEqual(['pressed one']);

  // The key goes down on the first button and up on the second, so neither of them may be pressed.
  await page.keyboard.down('Enter');
  await page.focus('[data-focus-key=two]');
  await page.keyboard.up('Enter');
  expect((await readLines()).filter((line) => line.startsWith('pressed'))).toEqual([]);
});

test('a quick second press does not press a control that the first press has brought up', async () => {
  const { page, press, readLines } = await listen();
  await page.evaluate(() => {
    const [one, two] = document.querySelectorAll('button');
    one?.addEventListener('click', () => two?.focus());
  });
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  // The second press leaves no line at all, not even a `select` event. Otherwise there would be
  // lines with "at two", because the first click has moved the focus there.
  expect(await readLines()).toEqual(['select 0 at one', 'select 1 at one', 'pressed one']);
  // The arrow keys move the focus away and back to the second button. After them, Enter counts
  // again without a wait.
  await press('ArrowLeft', 'ArrowRight', 'Enter');
  expect(await readLines()).toContain('pressed two');
});

/** Makes the second button a guarded one, which a press on the first button displays and focuses. */
async function openPurchase() {
  const device = await listen();
  await device.page.evaluate(() => {
    const [open, buy] = document.querySelectorAll('button');
    if (!open || !buy) return;
    buy.dataset.guarded = '';
    // A hidden button can't take the focus, so the purchase is out of reach until the first button
    // is pressed.
    buy.hidden = true;
    open.addEventListener('click', () => {
      buy.hidden = false;
      buy.focus();
    });
  });
  return {
    ...device,
    /** Returns how often the guarded button was pressed since the previous call. */
    countPurchases: async () =>
      (await device.readLines()).filter((line) => line === 'pressed two').length,
  };
}

test('a guarded control ignores a viewer who presses Enter again and again', async () => {
  const { page, confirm, countPurchases } = await openPurchase();
  // The first press displays the guarded button, and the other four hit it. The last comes about
  // two seconds later, so being visible for a second isn't enough while the viewer keeps pressing.
  for (let press = 0; press < 5; press += 1) {
    await page.keyboard.press('Enter');
    await page.waitForTimeout(500);
  }
  expect(await countPurchases()).toBe(0);
  await confirm();
  expect(await countPurchases()).toBe(1);
});

test('an arrow key ends the pause after a press, but a guarded control has to be visible for a second', async () => {
  const { page, press, confirm, countPurchases } = await openPurchase();
  // Let the guarded control be rendered, but hidden, for a while.
  await page.waitForTimeout(1000);
  // The arrow keys bring the focus back to the guarded button, but it was displayed only by the
  // first Enter, so the last one is ignored.
  await press('Enter', 'ArrowLeft', 'ArrowRight', 'Enter');
  expect(await countPurchases()).toBe(0);
  await confirm();
  // This Enter follows the purchase directly and must not add another: the count of 1 covers both
  // steps.
  await press('Enter');
  expect(await countPurchases()).toBe(1);
  // By now the button has been visible for long enough, so the arrow keys are all that is needed
  // for Enter to count.
  await press('ArrowLeft', 'ArrowRight', 'Enter');
  expect(await countPurchases()).toBe(1);
});

test('a second press of the back key closes a purchase at once, but not a message about it', async () => {
  const { page, press, remote, readLines } = await listen();
  // `push` returns the new length, which is above zero, so the listener claims the key. `void`
  // drops the function that `onBackKey` returns, which can't be passed out of the page.
  await remote.evaluate(({ onBackKey }) => void onBackKey(() => Boolean(lines.push('closed'))));
  const guard = (key: string) =>
    page.evaluate((key) => {
      document.querySelector(`[data-focus-key=${key}]`)?.setAttribute('data-guarded', '');
    }, key);
  await guard('one');
  await press('Escape', 'Escape');
  expect(await readLines()).toEqual(['closed', 'closed']);
  await guard('two');
  // The second button has only just become guarded, so this press has no effect. The same press is
  // accepted after a second.
  await press('Escape');
  expect(await readLines()).toEqual([]);
  await page.waitForTimeout(1000);
  await press('Escape');
  expect(await readLines()).toEqual(['closed']);
});

test('a pointer presses a guarded control at any time', async () => {
  const { page, press, countPurchases } = await openPurchase();
  await press('Enter');
  // The click comes right after the button has appeared, when Enter would still be ignored.
  await page.click('[data-focus-key=two]');
  expect(await countPurchases()).toBe(1);
});

test('the back key goes once to the latest listener first, and to the one for unclaimed keys at the end', async () => {
  const { page, press, remote, readLines } = await listen();
  // A handle keeps the returned function in the page, where it can be called later to remove the
  // listener.
  const removeNewest = await remote.evaluateHandle(({ onBackKey, onUnclaimedBackKey }) => {
    const answering = (name: string, answer: boolean) => () => {
      lines.push(name);
      return answer;
    };
    onBackKey(answering('screen', false));
    // Registered before both panels, yet expected last: its place doesn't depend on the order of
    // registration.
    onUnclaimedBackKey(answering('root', true));
    onBackKey(answering('older panel', false));
    return onBackKey(answering('newer panel', true));
  });
  await press('Escape');
  expect(await readLines()).toEqual(['newer panel']);
  await removeNewest.evaluate((remove) => remove());
  // Hold the key down: the browser then repeats the event.
  for (const _ of [1, 2]) await page.keyboard.down('Backspace');
  await page.keyboard.up('Backspace');
  // Two `keydown` events cause one round. Each listener that answers false passes the key on,
  // until `root` claims it.
  expect(await readLines()).toEqual(['older panel', 'screen', 'root']);
});

test('keys that a device reports without a name work once they are registered', async () => {
  const { page, remote, readLines } = await listen();
  const registered = await remote.evaluate(({ connectRemote, onUnclaimedBackKey }, codes) => {
    const registered: string[] = [];
    // The device offers all five keys, but the volume and color keys must not be registered.
    const supported = ['VolumeUp', 'MediaPlay', 'MediaPlayPause', 'ColorF0Red', '5'];
    const tvinputdevice = {
      getSupportedKeys: () => supported.map((name) => ({ name })),
      registerKey: (name: string) => registered.push(name),
    };
    // Put the device's interface in place before `connectRemote` runs, so that the keys can be
    // registered with it.
    Object.assign(globalThis, { tizen: { tvinputdevice } });
    connectRemote(codes);
    onUnclaimedBackKey(() => lines.push('back') > 0);
    return registered;
  }, televisions.tizen.remoteKeys);
  expect(registered).toEqual(['MediaPlay', 'MediaPlayPause', '5']);

  await page.evaluate(() => {
    for (const keyCode of [10009, 10252, 12345]) {
      // An event created without `key` has an empty name, which leaves the code as the only way to
      // recognize it. It has to bubble to reach listeners above the body.
      document.body.dispatchEvent(new KeyboardEvent('keydown', { keyCode, bubbles: true }));
    }
  });
  // Three codes give two lines, so an unknown code is ignored. No release is recorded, because
  // only `keydown` is sent.
  expect(await readLines()).toEqual(['back', 'playPause 0 at one']);
});

test('a dialog receives all keys, and the back key closes it only if that is allowed', async () => {
  const { press, load, focus, readLines } = await listen();
  const dialog = await load<typeof import('./dialog')>('platform/dialog');
  // The dialog is built inside the page because its `onPress` function can't be passed as an
  // argument, whereas `isCancelable` can.
  const show = (isCancelable: boolean) =>
    dialog.evaluate(
      ({ showDialog }, isCancelable) =>
        showDialog({
          title: 'Leave?',
          buttons: [{ text: 'Yes', onPress: () => lines.push('yes') }, { text: 'No' }],
          isCancelable,
        }),
      isCancelable,
    );

  await show(false);
  expect(await focus()).toBe('DIALOG-Yes');
  // None of these keys may close the dialog or reach the page. The second ArrowRight and ArrowDown
  // find no further button, so the focus stays on "No".
  await press('Escape', 'ArrowRight', 'ArrowRight', 'ArrowDown', 'MediaPlayPause');
  expect(await focus()).toBe('DIALOG-No');
  await press('ArrowLeft', 'Enter');
  expect(await focus()).toBe('one');
  // Only the button's own line is there: the listener of the page has received neither the arrows
  // nor MediaPlayPause.
  expect(await readLines()).toEqual(['yes']);

  await show(true);
  await press('Escape');
  expect(await focus()).toBe('one');
});
