import { $realm } from '../foundation/realm/service';
import type { ValueOf } from '../foundation/stringEnum';
import { $fade } from '../foundation/theme/colors';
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

type Pair = readonly [resting: string | undefined, focused: string | undefined];

const CLEAR = 'rgba(255, 255, 255, 0)';

/** Without the focus, and with it. */
export function buttonColors(variant?: BackgroundColor): Pair {
  const { WHITE_COLOR, DARK_GREY_COLOR, ERROR_COLOR } = getTheme();
  const { primary, tertiary } = $realm.data.theme.colors;
  const pairs: Record<BackgroundColor, Pair> = {
    primary: [primary, WHITE_COLOR],
    secondary: [DARK_GREY_COLOR, WHITE_COLOR],
    tertiary: [tertiary, WHITE_COLOR],
    white: [WHITE_COLOR, primary],
    transparent: [CLEAR, WHITE_COLOR],
    red: [ERROR_COLOR, WHITE_COLOR],
    dark: [DARK_GREY_COLOR, WHITE_COLOR],
    translucent: [$fade(WHITE_COLOR, 0.9), WHITE_COLOR],
    transparentNoFocusColor: [CLEAR, CLEAR],
  };
  return variant ? pairs[variant] : [primary, CLEAR];
}
