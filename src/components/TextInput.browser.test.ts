import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { type PlatformName, televisions } from '../../config/televisions';
import { openScene } from '../../test/scene';
import { withTelevision } from '../../test/television';

withTelevision();

async function open(platform?: PlatformName) {
  const device = await openScene({ platform });
  await device.scene.evaluate(({ draw, control, textInput, told }) => {
    const onChangeText = (text: string) => told.push(text);
    const onSubmitEditing = () => told.push('done');
    draw(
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
  const { press, told } = await open();
  await press(...keys);
  expect(await told()).toEqual(heard);
});

test('Enter starts the input, and ends it when pressed again', async () => {
  const { press, focus, told } = await open();
  await press('Enter');
  // Wait for the on-screen keyboard: when it has loaded, it takes the focus even from a field that the
  // viewer is typing in.
  await expect.poll(focus).toMatch(/^KEY-/);
  await press('a', 'Enter');
  expect(await told()).toEqual(['a', 'done']);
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
    const { context, page, press, load, scene, told } = await open(platform);
    const remote = await load<typeof import('../platform/remote')>('platform/remote');
    await remote.evaluate(
      ({ onUnclaimedBackKey }, { told }) => void onUnclaimedBackKey(() => told.push('left') > 0),
      scene,
    );
    await press('a', 'b');
    await told();

    const devtools = await context.newCDPSession(page);
    const send = (type: 'rawKeyDown' | 'keyUp', autoRepeat = false) =>
      devtools.send('Input.dispatchKeyEvent', { type, key, windowsVirtualKeyCode, autoRepeat });
    const outcomes: string[][] = [];
    for (const _ of expected) {
      for (const isRepeat of [false, true, true]) await send('rawKeyDown', isRepeat);
      await send('keyUp');
      outcomes.push(await told());
      // Wait between two presses: two quick presses would count as one double press.
      await setTimeout(300);
    }
    expect(outcomes).toEqual(expected);
  },
);
