import { $realm } from '../realm/service';
import { TextTransformation } from '../realm/vocabulary';
import { $isDark, fixedColors } from './colors';

/** The colours of a gradient, from its start to its end. */
export type GradientStops = [string, string, ...string[]];

const BLACK_GRADIENT: GradientStops = ['rgba(0,0,0,0)', 'rgba(0,0,0,0.6)', 'rgba(0,0,0,0.9)'];
const HERO_GRADIENT: GradientStops = ['rgba(0,0,0,0)', 'rgba(0,0,0,0.5)', 'rgba(0,0,0,1)'];

export const SECTION_CARD_TITLE_GRADIENT = BLACK_GRADIENT;
export const TRANSPARENT_GRADIENT: GradientStops = ['transparent', 'transparent'];
export const VIDEO_CARD_FULL_GRADIENT: GradientStops = [
  'rgba(0,0,0,0)',
  'rgba(0,0,0,0)',
  'rgba(0,0,0,0.5)',
];

/** Returns the colours, fonts and gradients of the tenant's current settings. */
export function getTheme() {
  const { colors, fonts } = $realm.data.theme;
  const background = colors.background ?? '#000000';
  return {
    ...fixedColors,
    SPLASH_BACKGROUND_COLOR: colors.splashBackground ?? '#000000',
    PRIMARY_COLOR: colors.primary ?? '#000000',
    BACKGROUND_COLOR: background,
    TEXT_TRANSFORM:
      $realm.dataRaw.settings.TEXT_TRANSFORMATION === TextTransformation.NONE
        ? ('none' as const)
        : ('uppercase' as const),
    PRIMARY_FONT: fonts.primaryName,
    SECONDARY_FONT: fonts.secondaryName,
    TERTIARY_FONT: fonts.tertiaryName,
    SECONDARY_FONT_BOLD: 'Roboto-Bold',
    BLACK_GRADIENT,
    HERO_GRADIENT,
    IS_DARK: $isDark(background),
  };
}

function navigationTheme() {
  const theme = getTheme();
  return {
    dark: theme.IS_DARK,
    colors: {
      primary: theme.PRIMARY_COLOR,
      background: theme.BACKGROUND_COLOR,
      card: theme.BACKGROUND_COLOR,
      text: theme.TEXT_COLOR,
      border: theme.BACKGROUND_COLOR,
      notification: theme.INFORMATION_COLOR,
    },
  };
}

export const NavigationTheme = navigationTheme();
