/*
 * Checks that different spellings normalise to the same words, and compares search distances with
 * each other or with Infinity, which means no match.
 */
import { expect, test } from 'vitest';
import { searchDistance, wordsOf } from './words';

test('home and away matches of a team are equally near to its name', () => {
  const distance = (title: string) =>
    searchDistance({ title: wordsOf(title), about: [], description: [] }, ['dockers']);
  // Positions count from the word after the last "v" before the match, so "dockers" is at position
  // 1 in both titles: 0 + 1/100 = 0.01. "Dockers" alone gives 0.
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

test('a single kana finds no Japanese descriptions', () => {
  const text = { title: [], about: [], description: wordsOf('港町の朝、ひとりの少女') };
  expect(searchDistance(text, wordsOf('港町'))).toBeLessThan(Infinity);
  // One kana is too short for matching inside a phrase, and no whole phrase equals it.
  expect(searchDistance(text, wordsOf('の'))).toBe(Infinity);
});

test('titles may lack an optional word, unless nothing else was typed', () => {
  const distance = (title: string, typed: string) =>
    searchDistance(
      { title: wordsOf(title), about: [], description: [] },
      wordsOf(typed),
      new Set(['a']),
    );
  expect(distance('Hat', 'a hat')).toBeLessThan(Infinity);
  // The missing "a" costs 10, while "A Hat" has both words and costs only 0 + 0.01.
  expect(distance('Hat', 'a hat')).toBeGreaterThan(distance('A Hat', 'a hat'));
  expect(distance('Hat', 'a')).toBe(Infinity);
});
