import { expect, test } from 'vitest';
import { openScene } from '../../test/scene';
import { withTelevision } from '../../test/television';

withTelevision();

async function open() {
  const set = await openScene();
  await set.scene.evaluate(({ draw, control, textInput, told }) => {
    const onChangeText = (text: string) => told.push(text);
    const onSubmitEditing = () => told.push('done');
    draw(
      textInput({ focusKey: 'NAME', forceFocus: true, onChangeText, onSubmitEditing }),
      control('NEXT'),
    );
  });
  return set;
}

test.each([
  ['the first letter opens a field', ['a', 'b'], ['a', 'ab']],
  ['so does Backspace, which erases', ['a', 'b', 'Enter', 'Backspace'], ['a', 'ab', 'done', 'a']],
  ['its keys work on the text', ['a', 'b', 'ArrowLeft', 'Backspace'], ['a', 'ab', 'b']],
])('%s', async (_, keys, heard) => {
  const { press, told } = await open();
  await press(...keys);
  expect(await told()).toEqual(heard);
});

test('Enter opens it, and closes it when all is typed', async () => {
  const { press, focus, told } = await open();
  await press('Enter');
  // The set's keyboard takes the focus once it is loaded, even from a field that is typed into.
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
