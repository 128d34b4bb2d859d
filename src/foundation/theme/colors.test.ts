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
  ['black on a bright background', '#ff0d0e', '#000000'],
  ['white on a dark background', '#333333', '#ffffff'],
  ['white on a nearly transparent background', 'rgba(255, 255, 255, 0.1)', '#ffffff'],
  ['white without a background', undefined, '#ffffff'],
])('a text is %s', (_, background, color) =>
  expect($legible(background, '#000000', '#ffffff')).toBe(color),
);
