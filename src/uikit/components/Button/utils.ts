import type { ValueOf } from '../../../foundation/stringEnum';
import { $besideWhite, brightnessOf, fixedColors } from '../../../foundation/theme/colors';
import { ButtonType, type KitTheme } from '../../theme';

const { BLACK_COLOR, WHITE_COLOR } = fixedColors;
const SOURCE = 'file: @velmoratechnology/uikit/components/Button/utils';

function channelsOf(color: string): number[] {
  if (color.startsWith('rgb(')) {
    return color
      .replace(/rgb\(|\)|\s/g, '')
      .split(',')
      .map((part) => Number.parseInt(part, 10));
  }
  if (!color.startsWith('#')) {
    throw new Error(`>>>>Error: getRGBValues ~ ${SOURCE} ~ Passed in invalid color`);
  }
  // Expand the short form: "#fa0" means "#ffaa00".
  const digits = color.length < 7 ? color.replace(/\w/g, '$&$&') : color;
  return [1, 3, 5].map((start) => Number.parseInt(digits.slice(start, start + 2), 16));
}

/**
 * Whether white text is legible on a colour such as "#1a1a1a" or "rgb(26, 26, 26)". Throws an error if
 * the colour has another format.
 */
export function isColorDark(color: string): boolean {
  const [red, green, blue, ...others] = channelsOf(color);
  const brightness = brightnessOf({ red, green, blue } as Record<'red' | 'green' | 'blue', number>);
  if (Number.isNaN(brightness) || others.length > 0) {
    throw new Error(`>>>>Error: isColorDark ~ ${SOURCE} ~ Invalid RGB format`);
  }
  return brightness / 255 < 0.6;
}

function getTextColorOn(color: string): string {
  try {
    return isColorDark(color) ? WHITE_COLOR : BLACK_COLOR;
  } catch (error) {
    console.warn(error);
    return WHITE_COLOR;
  }
}

/**
 * Returns a theme for buttons. Its primary colour differs from white, the colour of focused buttons, even
 * if the tenant's colour is white.
 */
export const withVisibleFocus = (theme: KitTheme): KitTheme => ({
  ...theme,
  colors: { ...theme.colors, primary: $besideWhite(theme.colors.primary) },
});

export function getTextColor(
  { colors }: KitTheme,
  type: ValueOf<typeof ButtonType>,
  focused: boolean,
): string {
  if (!Object.values(ButtonType).includes(type)) return WHITE_COLOR;
  if (focused) return BLACK_COLOR;
  return type === ButtonType.PRIMARY ? getTextColorOn(colors.primary) : WHITE_COLOR;
}
