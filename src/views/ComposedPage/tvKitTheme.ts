import { isLowPoweredDevice, isPlaystation4 } from '../../foundation/identity';
import { isLowRes, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { BackgroundTypes, type KitTheme, Viewport } from '../../uikit/theme';

const theme = getTheme();
const { PRIMARY_FONT = '', SECONDARY_FONT = '', TERTIARY_FONT = '' } = theme;
const unit = Math.min(1, Styles.DEVICE_WIDTH / Styles.WIDTH_1080P);
const gutter = 100 * unit;
const gap = 20;

export const TABS_HEIGHT = 1.1 * Styles.BUTTON_HEIGHT;
/** Height of a row of cards, including the space around it. */
const ROW_HEIGHT = Styles.CARD_HEIGHT + Styles.GUTTER + 60 * unit;

const sizes = isLowRes
  ? {
      primaryHeadingFontSize: 40,
      primaryCtaFontSize: 10,
      primaryCtaHeight: 30,
      secondaryCtaFontSize: 10,
      secondaryCtaHeight: 30,
      tertiaryCtaFontSize: 8,
      tertiaryCtaHeight: 30,
      paragraphFontSize: 16,
      cardHeadingFontSize: 7,
      cardParagraphFontSize: 6,
    }
  : {
      primaryHeadingFontSize: 60,
      primaryCtaFontSize: 20,
      primaryCtaHeight: 60,
      secondaryCtaFontSize: 20,
      secondaryCtaHeight: 60,
      tertiaryCtaFontSize: 16,
      tertiaryCtaHeight: 50,
      paragraphFontSize: 24,
      cardHeadingFontSize: 14,
      cardParagraphFontSize: 10,
    };

/** The theme of the UI kit on televisions, with the colours and fonts of the realm. */
export const tvKitTheme: KitTheme = {
  viewport: Viewport.TV,
  colors: {
    primary: theme.PRIMARY_COLOR,
    secondary: theme.WHITE_COLOR,
    tertiary: theme.TERTIARY_COLOR,
    background: theme.BACKGROUND_COLOR,
    splashBackground: theme.BACKGROUND_COLOR,
    epg: theme.BACKGROUND_COLOR,
    tertiaryCta: '#202020',
    tertiaryCtaFocused: '#ffffff',
  },
  fonts: {
    primaryName: PRIMARY_FONT,
    secondaryName: SECONDARY_FONT,
    secondaryBoldName: theme.SECONDARY_FONT_BOLD,
    tertiaryName: TERTIARY_FONT,
    primaryUrl: '',
    secondaryUrl: '',
    secondaryBoldUrl: '',
    tertiaryUrl: '',
  },
  images: {},
  positions: {},
  gutter,
  gap,
  heroGradientContent: [0, 0.2, 1],
  heroGradientHeader: [0, 0.2, 1],
  gradientLargeSize: [0, 0.75, 1],
  progressBarWidth: Styles.DEVICE_WIDTH / 3,
  maxContentWidth: 0.57 * (Styles.DEVICE_WIDTH - 2 * gutter - gap),
  heroMinHeight: Styles.DEVICE_HEIGHT - ROW_HEIGHT - TABS_HEIGHT - 10 * unit,
  backgroundBlurAmount: 30,
  backgroundType:
    isLowPoweredDevice || isPlaystation4
      ? BackgroundTypes.SOLID_BACKGROUND_COLOR
      : BackgroundTypes.KEY_ART,
  ...sizes,
};

/**
 * Theme for playlists, which have no tabs below the hero. The hero is taller instead, so that the row
 * of cards has the same position as on other pages.
 */
export const playlistKitTheme: KitTheme = {
  ...tvKitTheme,
  heroMinHeight: Styles.DEVICE_HEIGHT - ROW_HEIGHT,
};
