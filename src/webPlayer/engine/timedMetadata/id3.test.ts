import { expect, test } from 'vitest';
import { extractId3FramesBySchemeId } from './id3';
import { SchemeIdUris } from './schemes';

const letters = (text: string) => Array.from(text, (letter) => letter.charCodeAt(0));
const wide = (text: string) => letters(text).flatMap((code) => [code, 0]);
const entry = (key: string, content: number[], size = content.length) => [
  ...letters(key),
  ...[0, 0, size >> 7, size & 127],
  ...[0, 0],
  ...content,
];
const tag = (version: number, ...entries: number[][]) => {
  const content = entries.flat();
  return new Uint8Array([
    ...letters('ID3'),
    ...[version, 0, 0],
    ...[0, 0, content.length >> 7, content.length & 127],
    ...content,
  ]);
};

const title = entry('TIT2', [3, ...letters('Goal')]);

test.each([
  ['a text', tag(4, title), [['TIT2', undefined, 'Goal']]],
  [
    'a text about something, in wide letters',
    tag(3, entry('TXXX', [1, 255, 254, ...wide('break\0'), 255, 254, ...wide('7')])),
    [['TXXX', 'break', '7']],
  ],
  [
    'bytes of an owner',
    tag(4, entry('PRIV', [...letters('tv\0'), 1, 0])),
    [['PRIV', 'tv', new Uint8Array([1, 0])]],
  ],
  ['zeros at the end', tag(4, title, Array(20).fill(0)), [['TIT2', undefined, 'Goal']]],
  [
    'an entry that is cut off',
    tag(4, title, entry('TXXX', [3], 90)),
    [['TIT2', undefined, 'Goal']],
  ],
])('an ID3 tag with %s', (_, bytes, expected) => {
  const frames = extractId3FramesBySchemeId(bytes, 8.0019, SchemeIdUris.ID3);
  expect(frames.map(({ id, customAttributes: { info, data } }) => [id, info, data])).toEqual(
    expected,
  );
  expect(frames[0]).toMatchObject({ startTime: 8.001, startDate: new Date(8001) });
});
