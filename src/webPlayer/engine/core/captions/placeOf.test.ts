/*
 * Checks where cues are placed across and down the picture, with each case overriding a few
 * settings of one neutral cue.
 */
import { expect, test } from 'vitest';
import { lineOf, placeOf, rowsFor } from './placeOf';

const plain = {
  align: 'center',
  line: 'auto',
  position: 'auto',
  size: 100,
  snapToLines: true,
  vertical: '',
};

// With `left` at 10 only the right edge limits the width, to 100 - 10 = 90%.
test.each([
  ['no wish', {}, { marginLeft: '0%', width: '100%', textAlign: 'center' }],
  ['a side', { align: 'end' }, { marginLeft: '0%', width: '100%', textAlign: 'end' }],
  ['a place on the left', { align: 'left', position: 10 }, { marginLeft: '10%', width: '90%' }],
  ['a middle near the right', { position: 80, size: 50 }, { marginLeft: '60%', width: '40%' }],
])('a cue with %s', (_, wish, place) =>
  expect(placeOf({ ...plain, ...wish } as VTTCue)).toMatchObject(place),
);

test.each([
  ['no line', {}, 14],
  ['the first line', { line: 0 }, 0],
  ['the last line but one', { line: -2 }, 13],
  ['a line that no picture has', { line: 40 }, 14],
  ['half the height', { line: 50, snapToLines: false }, 7],
  ['text from top to bottom', { line: 10, vertical: 'rl' }, 14],
])('the line of a cue with %s', (_, wish, line) =>
  expect(lineOf({ ...plain, ...wish } as VTTCue)).toBe(line),
);

test.each([
  ['at the bottom', [14], '14fr auto 0fr'],
  ['one upon the other', [13, 14, 14], '13fr auto 0fr auto 0fr auto 0fr'],
  ['at both ends', [0, 14], '0fr auto 13fr auto 0fr'],
])('room for cues %s', (_, lines, rows) => expect(rowsFor(lines)).toBe(rows));
