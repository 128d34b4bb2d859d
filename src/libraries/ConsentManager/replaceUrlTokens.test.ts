import { expect, test } from 'vitest';
import { replaceUrlTokens } from './replaceUrlTokens';

test.each([
  ['a text', 'a', 'a'],
  ['a text with a replacement pattern', '$&', '$&'],
  ['a number', 7, '7'],
  ['a list', ['a', 'b'], 'a,b'],
  ['an empty list', [], '[]'],
  ['0, which leaves the token', 0, '{{id}}'],
  ['an empty text, which leaves the token', '', '{{id}}'],
  ['a missing value, which leaves the token', undefined, '{{id}}'],
])('replaces a token with %s', (_, id, shown) => {
  expect(replaceUrlTokens('/ads?id={{id}}&size={{size}}', { id, size: 'L' })).toBe(
    `/ads?id=${shown}&size=L`,
  );
});
