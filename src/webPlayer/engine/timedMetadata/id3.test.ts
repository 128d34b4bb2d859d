import { expect, test } from 'vitest';
import { extractId3FramesBySchemeId } from './id3';
import { SchemeIdUris } from './schemes';

const charCodes = (text: string) => Array.from(text, (character) => character.charCodeAt(0));
const utf16 = (text: string) => charCodes(text).flatMap((code) => [code, 0]);
const entry = (key: string, content: number[], size = content.length) => [
  ...charCodes(key),
  ...[0, 0, size >> 7, size & 127],
  ...[0, 0],
  ...content,
];
const tag = (version: number, ...entries: number[][]) => {
  const content = entries.flat();
  return new Uint8Array([
    ...charCodes('ID3'),
    ...[version, 0, 0],
    ...[0, 0, content.length >> 7, content.length & 127],
    ...content,
  ]);
};

const title = entry('TIT2', [3, ...charCodes('Goal')]);

test.each([
  ['a text', tag(4, title), [['TIT2', undefined, 'Goal']]],
  [
    'a description and a text in UTF-16',
    tag(3, entry('TXXX', [1, 255, 254, ...utf16('break\0'), 255, 254, ...utf16('7')])),
    [['TXXX', 'break', '7']],
  ],
  [
    'an owner and binary data',
    tag(4, entry('PRIV', [...charCodes('tv\0'), 1, 0])),
    [['PRIV', 'tv', new Uint8Array([1, 0])]],
  ],
  ['padding', tag(4, title, Array(20).fill(0)), [['TIT2', undefined, 'Goal']]],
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
