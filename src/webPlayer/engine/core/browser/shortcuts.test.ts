/*
 * Checks one shortcut against key presses that differ in letter or modifiers.
 */
import { expect, test } from 'vitest';
import { isShortcutPressed } from './shortcuts';

/**
 * Lists the modifiers as false, because they are compared with `===`: a missing one would be
 * undefined and prevent a match.
 */
const keys = { key: 'd', shiftKey: false, ctrlKey: false, altKey: false, metaKey: false };

test.each([
  ['the letter with Shift is pressed', { key: 'D', shiftKey: true }, true],
  ['the letter is pressed alone', {}, false],
  ['another letter is pressed', { key: 'E', shiftKey: true }, false],
  ['another key is pressed as well', { key: 'D', shiftKey: true, ctrlKey: true }, false],
])('a shortcut that consists of Shift and a letter: %s', (_, pressed, isIt) => {
  const event = { ...keys, ...pressed } as KeyboardEvent;
  expect(isShortcutPressed(event, { key: 'd', shift: true })).toBe(isIt);
});
