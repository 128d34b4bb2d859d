import { $realm } from '../foundation/realm/service';
import type { ValueOf } from '../foundation/stringEnum';
import { $besideWhite, $fade } from '../foundation/theme/colors';
import { getTheme } from '../foundation/theme/theme';

export const BackgroundColor = {
  PRIMARY: 'primary',
  SECONDARY: 'secondary',
  TERTIARY: 'tertiary',
  WHITE: 'white',
  TRANSPARENT: 'transparent',
  RED: 'red',
  DARK: 'dark',
  TRANSLUCENT: 'translucent',
  TRANSPARENT_NO_FOCUS_COLOR: 'transparentNoFocusColor',
} as const;
export type BackgroundColor = ValueOf<typeof BackgroundColor>;

type ColorPair = readonly [resting: string | undefined, focused: string | undefined];

const TRANSPARENT = 'rgba(255, 255, 255, 0)';

/** Returns the background colours of a button without and with the focus. */
export function buttonColors(variant?: BackgroundColor): ColorPair {
  const { WHITE_COLOR, DARK_GREY_COLOR, ERROR_COLOR } = getTheme();
  const { theme } = $realm.data;
  const primary = theme.colors.primary && $besideWhite(theme.colors.primary);
  const tertiary = theme.colors.tertiary && $besideWhite(theme.colors.tertiary);
  const colors: Record<BackgroundColor, ColorPair> = {
    primary: [primary, WHITE_COLOR],
    secondary: [DARK_GREY_COLOR, WHITE_COLOR],
    tertiary: [tertiary, WHITE_COLOR],
    white: [WHITE_COLOR, primary],
    transparent: [TRANSPARENT, WHITE_COLOR],
    red: [ERROR_COLOR, WHITE_COLOR],
    dark: [DARK_GREY_COLOR, WHITE_COLOR],
    translucent: [$fade(WHITE_COLOR, 0.9), WHITE_COLOR],
    transparentNoFocusColor: [TRANSPARENT, TRANSPARENT],
  };
  return variant ? colors[variant] : [primary, TRANSPARENT];
}
