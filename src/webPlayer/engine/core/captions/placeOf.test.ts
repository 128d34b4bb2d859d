import { expect, test } from 'vitest';
import { placeOf } from './placeOf';

const plain = {
  align: 'center',
  line: 'auto',
  position: 'auto',
  size: 100,
  snapToLines: true,
  vertical: '',
};

test.each([
  ['no wish', {}, { marginLeft: '0%', width: '100%', textAlign: 'center' }],
  ['a side', { align: 'end' }, { marginLeft: '0%', width: '100%', textAlign: 'end' }],
  ['a place on the left', { align: 'left', position: 10 }, { marginLeft: '10%', width: '90%' }],
  ['a middle near the right', { position: 80, size: 50 }, { marginLeft: '60%', width: '40%' }],
  ['the first line', { line: 0 }, { position: 'absolute', top: '0em' }],
  ['the last line but one', { line: -2 }, { position: 'absolute', bottom: '1.4em' }],
  ['a height', { line: 90, snapToLines: false }, { top: '90%', transform: 'translateY(-90%)' }],
])('a cue with %s', (_, wish, place) =>
  expect(placeOf({ ...plain, ...wish } as VTTCue)).toMatchObject(place),
);

test('a cue written from top to bottom stands where the others do', () =>
  expect(placeOf({ ...plain, line: 10, vertical: 'rl' } as VTTCue)).toEqual({}));
