import { expect, test } from 'vitest';
import { isShortcutPressed } from './shortcuts';

const keys = { key: 'd', shiftKey: false, ctrlKey: false, altKey: false, metaKey: false };

test.each([
  ['the letter with Shift', { key: 'D', shiftKey: true }, true],
  ['the letter alone', {}, false],
  ['another letter', { key: 'E', shiftKey: true }, false],
  ['one key too many', { key: 'D', shiftKey: true, ctrlKey: true }, false],
])('%s', (_, pressed, isIt) => {
  const event = { ...keys, ...pressed } as KeyboardEvent;
  expect(isShortcutPressed(event, { key: 'd', shift: true })).toBe(isIt);
});
