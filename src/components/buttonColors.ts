import { $realm } from '../foundation/realm/service';
import type { ValueOf } from '../foundation/sameNames';
import { getTheme } from '../foundation/theme/theme';

export const BackgroundColor = {
  PRIMARY: 'primary',
  SECONDARY: 'secondary',
  TRANSPARENT: 'transparent',
  TRANSPARENT_NO_FOCUS_COLOR: 'transparentNoFocusColor',
} as const;
export type BackgroundColor = ValueOf<typeof BackgroundColor>;

const CLEAR = 'rgba(255, 255, 255, 0)';

/** Without the focus, and with it. */
export function buttonColors(variant?: BackgroundColor): [string | undefined, string] {
  const { WHITE_COLOR, DARK_GREY_COLOR } = getTheme();
  const { primary } = $realm.data.theme.colors;
  switch (variant) {
    case BackgroundColor.PRIMARY:
      return [primary, WHITE_COLOR];
    case BackgroundColor.SECONDARY:
      return [DARK_GREY_COLOR, WHITE_COLOR];
    case BackgroundColor.TRANSPARENT:
      return [CLEAR, WHITE_COLOR];
    case BackgroundColor.TRANSPARENT_NO_FOCUS_COLOR:
      return [CLEAR, CLEAR];
    default:
      return [primary, CLEAR];
  }
}
