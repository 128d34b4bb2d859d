/*
 * Types into the text input in a real page and compares what its callbacks report and where the
 * focus goes. `open` renders the input with the focus, followed by a second control, and the
 * callbacks add to a shared list of records. Each test presses keys and then takes the records, or
 * reads the focus. The last test holds down keys of several televisions' remote controls.
 */
import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { type PlatformName, televisions } from '../../config/televisions';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';

withTelevision();

async function open(platform?: PlatformName) {
  const device = await openTestPage({ platform });
  await device.testPage.evaluate(({ render, control, textInput, records }) => {
    // Texts and "done" share one list, so the tests also check their order.
    const onChangeText = (text: string) => records.push(text);
    const onSubmitEditing = () => records.push('done');
    render(
      textInput({ focusKey: 'NAME', forceFocus: true, onChangeText, onSubmitEditing }),
      control('NEXT'),
    );
  });
  return device;
}

test.each([
  ['the first character starts the input', ['a', 'b'], ['a', 'ab']],
  [
    'Backspace starts the input, too, and deletes a character',
    ['a', 'b', 'Enter', 'Backspace'],
    ['a', 'ab', 'done', 'a'],
  ],
  [
    'arrow keys move the cursor in the text',
    ['a', 'b', 'ArrowLeft', 'Backspace'],
    ['a', 'ab', 'b'],
  ],
])('%s', async (_, keys, heard) => {
  const { press, takeRecords } = await open();
  await press(...keys);
  expect(await takeRecords()).toEqual(heard);
});

test('Enter starts the input, and ends it when pressed again', async () => {
  const { press, focus, takeRecords } = await open();
  await press('Enter');
  // Wait for the on-screen keyboard: when it has loaded, it takes the focus even from a field that the
  // viewer is typing in.
  await expect.poll(focus).toMatch(/^KEY-/);
  await press('a', 'Enter');
  expect(await takeRecords()).toEqual(['a', 'done']);
});

test.each([
  [['a', 'Enter'], 'NAME'],
  [['a', 'Escape'], 'NAME'],
  [['a', 'ArrowDown'], 'NEXT'],
])('after %j the focus is on %s', async (keys, key) => {
  const { press, focus } = await open();
  await press(...keys);
  expect(await focus()).toBe(key);
});

const { BACK, CANCEL, DONE } = televisions.tizen.remoteKeys;

// Each inner list holds the records of one held press. With Backspace, the first hold shortens
// "ab" to "a" and then to an empty text, the second records nothing, and only the third records
// "left".
test.each<[PlatformName, string, number, string[][]]>([
  ['tizen', '', BACK, [[], ['left']]],
  ['tizen', '', CANCEL, [[], ['left']]],
  ['tizen', '', DONE, [['done']]],
  ['webos', '', televisions.webos.remoteKeys.BACK, [[], ['left']]],
  ['ps5', 'Escape', 27, [[], ['left']]],
  ['hisense', 'Backspace', 8, [['a', ''], [], ['left']]],
  ['androidtv', 'Backspace', 8, [['a', ''], [], ['left']]],
])(
  'on %s, holding the key "%s" (%i) while typing has these effects at each press: %j',
  async (...given) => {
    const [platform, key, windowsVirtualKeyCode, expected] = given;
    const { context, page, press, load, testPage, takeRecords } = await open(platform);
    const remote = await load<typeof import('../platform/remote')>('platform/remote');
    // `push` returns the new length, so the callback always returns true.
    await remote.evaluate(
      ({ onUnclaimedBackKey }, { records }) =>
        void onUnclaimedBackKey(() => records.push('left') > 0),
      testPage,
    );
    await press('a', 'b');
    // Discard "a" and "ab", so that the outcomes contain only what the held key causes.
    await takeRecords();

    const devtools = await context.newCDPSession(page);
    // The key code and the repeat flag are set directly, since the cases identify remote keys by
    // their code.
    const send = (type: 'rawKeyDown' | 'keyUp', autoRepeat = false) =>
      devtools.send('Input.dispatchKeyEvent', { type, key, windowsVirtualKeyCode, autoRepeat });
    const outcomes: string[][] = [];
    for (const _ of expected) {
      // One hold is a first key-down and two repeats before the release. "left" must be recorded
      // once at most, not once per repeat.
      for (const isRepeat of [false, true, true]) await send('rawKeyDown', isRepeat);
      await send('keyUp');
      outcomes.push(await takeRecords());
      // Wait between two presses: two quick presses would count as one double press.
      await setTimeout(300);
    }
    expect(outcomes).toEqual(expected);
  },
);
