import type { ViewStyle } from 'react-native';
import type { ValueOf } from '../../../foundation/stringEnum';
import { Styles } from '../../../foundation/theme/metrics';
import { gapOf, unitOf } from '../../metrics';
import { type KitTheme, Viewport } from '../../theme';

const { DEVICE_WIDTH } = Styles;

interface HeroLayout {
  root: ViewStyle;
  column: ViewStyle;
  body: ViewStyle;
  content?: ViewStyle;
  actionsFrame: ViewStyle;
  actions: ViewStyle;
  action?: ViewStyle;
  foreground: ViewStyle;
}

/** Returns the style of the image beside the texts. */
const beside = (unit: number, gap = 0): ViewStyle => ({
  flex: 1,
  alignItems: 'center',
  justifyContent: 'center',
  maxHeight: 510 * unit,
  marginTop: 110 * unit,
  marginStart: gap + 30 * unit,
});

function onTv(theme: KitTheme): HeroLayout {
  const gap = gapOf(theme);
  const unit = unitOf(theme);
  const { heroMinHeight: minHeight = 710 * unit } = theme;
  return {
    root: { flexDirection: 'row', minHeight },
    // Don't add a margin at the start, so that the texts are aligned with the rows below the hero.
    column: {
      width: '100%',
      maxWidth: '43%',
      marginTop: 110 * unit,
      marginBottom: gap,
      marginEnd: gap,
    },
    body: { marginVertical: gap, flexDirection: 'column-reverse' },
    actionsFrame: { marginVertical: gap / 2 },
    // Wrap the buttons if there isn't enough space: they would cover the image otherwise.
    actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
    action: { maxWidth: '100%', marginVertical: gap / 2 },
    // Limit the height of the image, so that it doesn't push down the rows below the hero.
    foreground: { ...beside(unit, gap), maxHeight: Math.min(510 * unit, minHeight - 110 * unit) },
  };
}

function onDesktop({ gap }: KitTheme): HeroLayout {
  const column: ViewStyle = { gap, flexDirection: 'column-reverse' };
  return {
    root: { flexDirection: 'row', minHeight: 510, gap },
    column: { width: '100%', maxWidth: '55%', marginTop: 110, gap },
    body: column,
    content: { gap },
    actionsFrame: column,
    actions: { flexDirection: 'row', gap },
    foreground: beside(1),
  };
}

function onMobile({ gap, gutter, maxContentWidth, topBarHeight }: KitTheme): HeroLayout {
  const width = Math.min(maxContentWidth ?? DEVICE_WIDTH, DEVICE_WIDTH) - 2 * gutter;
  return {
    root: { flexDirection: 'column-reverse', marginTop: topBarHeight, gap },
    column: { width: '100%', gap },
    body: { gap },
    content: { gap },
    actionsFrame: { gap },
    actions: { gap },
    foreground: { alignSelf: 'center', width, height: width / (16 / 9) },
  };
}

function onTablet(theme: KitTheme): HeroLayout {
  const { gap, maxContentWidth } = theme;
  const layout = onMobile(theme);
  return {
    ...layout,
    column: {
      ...layout.column,
      alignSelf: 'center',
      paddingHorizontal: gap,
      maxWidth: maxContentWidth,
    },
    actions: { flexDirection: 'row', gap },
  };
}

export const layouts: Record<ValueOf<typeof Viewport>, (theme: KitTheme) => HeroLayout> = {
  [Viewport.TV]: onTv,
  [Viewport.DESKTOP]: onDesktop,
  [Viewport.TABLET]: onTablet,
  [Viewport.MOBILE]: onMobile,
};
