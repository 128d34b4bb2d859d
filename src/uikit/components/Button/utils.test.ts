import { expect, test, vi } from 'vitest';
import { ButtonType, type KitTheme } from '../../theme';
import { getTextColor, isColorDark } from './utils';

const themeOf = (primary: string) => ({ colors: { primary } }) as KitTheme;
const [BLACK, WHITE] = ['#000000', '#FFFFFF'];

test.each([
  ['#1a1a1a', WHITE],
  ['#f0f0f0', BLACK],
  ['#000', WHITE],
  ['#ff0', BLACK],
  ['rgb(10, 10, 10)', WHITE],
])('on %s, the text of a button without the focus is %s', (primary, color) => {
  expect(getTextColor(themeOf(primary), ButtonType.PRIMARY, false)).toBe(color);
  expect(getTextColor(themeOf(primary), ButtonType.PRIMARY, true)).toBe(BLACK);
});

test.each([
  ['red', 'Passed in invalid color'],
  ['rgb(1,2)', 'Invalid RGB format'],
  ['#nothex', 'Invalid RGB format'],
])('on the invalid colour %s, the text is white', (primary, message) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  expect(() => isColorDark(primary)).toThrow(message);
  expect(getTextColor(themeOf(primary), ButtonType.PRIMARY, false)).toBe(WHITE);
  expect(warn).toHaveBeenCalled();
});
