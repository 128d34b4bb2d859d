/*
 * Checks how caption settings become a margin, a width, a line number and grid rows, by calling
 * the functions on plain objects in place of real cues.
 */
import { expect, test } from 'vitest';
import { getGridRows, getHorizontalStyles, getLine } from './cueLayout';

const defaultCue = {
  align: 'center',
  line: 'auto',
  position: 'auto',
  size: 100,
  snapToLines: true,
  vertical: '',
};

test.each([
  ['default settings', {}, { marginLeft: '0%', width: '100%', textAlign: 'center' }],
  ['an alignment', { align: 'end' }, { marginLeft: '0%', width: '100%', textAlign: 'end' }],
  ['a position on the left', { align: 'left', position: 10 }, { marginLeft: '10%', width: '90%' }],
  ['a centre on the right', { position: 80, size: 50 }, { marginLeft: '60%', width: '40%' }],
])('a cue with %s', (_, settings, styles) =>
  expect(getHorizontalStyles({ ...defaultCue, ...settings } as VTTCue)).toMatchObject(styles),
);

// Line -2 counts from the bottom: 15 - 2 = 13.
test.each([
  ['no line', {}, 14],
  ['the first line', { line: 0 }, 0],
  ['the last line but one', { line: -2 }, 13],
  ['a line below the last one', { line: 40 }, 14],
  ['a line in per cent', { line: 50, snapToLines: false }, 7],
  ['vertical text', { line: 10, vertical: 'rl' }, 14],
])('the line of a cue with %s', (_, settings, line) =>
  expect(getLine({ ...defaultCue, ...settings } as VTTCue)).toBe(line),
);

test.each([
  ['at the bottom', [14], '14fr auto 0fr'],
  ['above each other', [13, 14, 14], '13fr auto 0fr auto 0fr auto 0fr'],
  ['at the top and the bottom', [0, 14], '0fr auto 13fr auto 0fr'],
])('grid rows for cues %s', (_, lines, rows) => expect(getGridRows(lines)).toBe(rows));
