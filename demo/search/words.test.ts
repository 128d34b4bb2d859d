import { expect, test } from 'vitest';
import { searchDistance, wordsOf } from './words';

test('a team is as near in the matches at home as in those away, which leaves them in order of time', () => {
  const distance = (title: string) =>
    searchDistance({ title: wordsOf(title), about: [], description: [] }, ['dockers']);
  expect(distance('Salt Wings v The Dockers')).toBe(distance('The Dockers v Salt Wings'));
  expect(distance('The Dockers v Salt Wings')).toBeGreaterThan(distance('Dockers'));
});

test.each([
  ['Fußball', 'fussball'],
  ['Café', 'CAFE'],
  ["Captain's", 'captains'],
])('%s and %s are the same word', (one, other) => {
  expect(wordsOf(one)).toEqual(wordsOf(other));
});

test('one kana does not find every Japanese description that contains it', () => {
  const text = { title: [], about: [], description: wordsOf('港町の朝、ひとりの少女') };
  expect(searchDistance(text, wordsOf('港町'))).toBeLessThan(Infinity);
  expect(searchDistance(text, wordsOf('の'))).toBe(Infinity);
});
