import { expect, test } from 'vitest';
import { distanceTo, wordsOf } from './words';

test('a team is as near in the matches at home as in those away, which leaves them in order of time', () => {
  const distance = (title: string) =>
    distanceTo({ title: wordsOf(title), about: [], description: [] }, ['dockers']);
  expect(distance('Salt Wings v The Dockers')).toBe(distance('The Dockers v Salt Wings'));
  expect(distance('The Dockers v Salt Wings')).toBeGreaterThan(distance('Dockers'));
});
