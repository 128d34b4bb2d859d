import { expect, test } from 'vitest';
import { $fade, $isDark, $legible } from './colors';

test.each([
  ['#00adef', 0.25, 'rgba(0, 173, 239, 0.75)'],
  ['rgba(0, 0, 0, 0.5)', 0.5, 'rgba(0, 0, 0, 0.25)'],
  ['rgba(155,155,155,60)', 0, 'rgba(155, 155, 155, 1)'],
  ['white', 1, 'rgba(255, 255, 255, 0)'],
  ['no colour', 0.5, 'no colour'],
])('%s faded by %d is %s', (color, ratio, faded) => expect($fade(color, ratio)).toBe(faded));

test.each([
  ['#000000', true],
  ['#0000ff', true],
  ['#7f7f7f', true],
  ['#808080', false],
  ['#ffff00', false],
  ['', true],
])('"%s" is dark: %s', (color, isDark) => expect($isDark(color)).toBe(isDark));

test.each([
  ['on what is bright enough', '#ff0d0e', '#000000'],
  ['not on its like', '#333333', '#ffffff'],
  ['not on what lets a dark screen through', 'rgba(255, 255, 255, 0.1)', '#ffffff'],
  ['not on nothing', undefined, '#ffffff'],
])('black can be read %s', (_, background, color) =>
  expect($legible(background, '#000000', '#ffffff')).toBe(color),
);
