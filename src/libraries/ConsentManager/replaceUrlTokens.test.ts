import { expect, test } from 'vitest';
import { replaceUrlTokens } from './replaceUrlTokens';

test.each([
  ['a text', 'a', 'a'],
  ['a text with a pattern of its own', '$&', '$&'],
  ['a number', 7, '7'],
  ['a list', ['a', 'b'], 'a,b'],
  ['an empty list', [], '[]'],
  ['nothing for 0', 0, '{{id}}'],
  ['nothing for an empty text', '', '{{id}}'],
  ['nothing for a missing value', undefined, '{{id}}'],
])('%s takes the place of its token', (_, id, shown) => {
  expect(replaceUrlTokens('/ads?id={{id}}&size={{size}}', { id, size: 'L' })).toBe(
    `/ads?id=${shown}&size=L`,
  );
});
