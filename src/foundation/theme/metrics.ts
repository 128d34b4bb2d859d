import { Dimensions } from 'react-native';
import { isAndroid, isPlatformTvos, isWebBased } from '../../platform/detection';
import { fixedColors } from './colors';

// Read the size only once: style sheets are created while the client loads, and a television doesn't
// change its size.
const { width: DEVICE_WIDTH, height: DEVICE_HEIGHT } = Dimensions.get('window');
const SCREEN_WIDTH = Dimensions.get('screen').width;
const LOW_RES_WIDTH = 1440;

export const isLowRes = DEVICE_WIDTH <= LOW_RES_WIDTH;

const base = (isWebBased ? 23 : 25) * (isLowRes ? 0.7 : 1);

/**
 * Converts a length from ems to layout units. Most sizes are given in ems, because an em is smaller on
 * small screens.
 */
export const em = (length: number): number => length * base;

/** One hundredth of the window's width, in layout units. */
export const vw = Math.round(DEVICE_WIDTH / 100);

const wide = (width: number) => (width * 9) / 16;

const CARD_WIDTH = em(15);
const CARD_HEIGHT = wide(CARD_WIDTH);
const CARD_WIDTH_SMALL = em(12);
const PLAYLIST_CARD_HEIGHT = (CARD_WIDTH * 11) / 10;
const GUEST_SCHEDULE_CARD_IMAGE_WIDTH = em(13);
const GUEST_SCHEDULE_CARD_IMAGE_WIDTH_FOCUSED = em(16);
const HERO_FULL_HEIGHT = DEVICE_HEIGHT - em(7);

export const Styles = {
  em,

  DEVICE_WIDTH,
  DEVICE_HEIGHT,
  WIDTH_1080P: 1920,
  CONTENT_MAX_WIDTH: 1000,

  CARD_WIDTH,
  CARD_HEIGHT,
  CARD_WIDTH_WIDE: em(25),
  CARD_WIDTH_WIDE_NOW_NEXT: em(22),
  CARD_WIDTH_SMALL,
  CARD_HEIGHT_SMALL: wide(CARD_WIDTH_SMALL),
  CARD_WIDTH_SMALLER: em(10.5),
  SECTION_CARD_WIDTH: (CARD_WIDTH * 2) / 3,
  PLAYLIST_CARD_HEIGHT,
  FEATURED_HEADER_CARD: CARD_WIDTH,
  LIVE_NOW_CARD_WIDTH: em(25.5),
  FEATURED_BUCKET_PADDING_BOTTOM: 40,
  BUCKETS_PER_PAGE: Math.ceil(DEVICE_HEIGHT / ((CARD_HEIGHT + PLAYLIST_CARD_HEIGHT) / 2)),

  GUEST_SCHEDULE_SIDEBAR_WIDTH: em(22),
  GUEST_SCHEDULE_CARD_WIDTH: em(DEVICE_WIDTH < 1920 ? 35 : 40),
  GUEST_SCHEDULE_CARD_IMAGE_WIDTH,
  GUEST_SCHEDULE_CARD_IMAGE_HEIGHT: wide(GUEST_SCHEDULE_CARD_IMAGE_WIDTH),
  GUEST_SCHEDULE_CARD_IMAGE_WIDTH_FOCUSED,
  GUEST_SCHEDULE_CARD_IMAGE_HEIGHT_FOCUSED: wide(GUEST_SCHEDULE_CARD_IMAGE_WIDTH_FOCUSED),

  MODAL_WIDTH: em(32),
  MODAL_WIDTH_WIDE: em(48),

  EPG_ZOOM_RATIO: 1.2,
  ANNOTATION_ZOOM_RATIO: 1.2,

  HERO_DOT_SIZE: em(0.5),
  HERO_THUMBNAIL_HEIGHT: em(3),
  HERO_THUMBNAIL_WIDTH: em(5.5),
  HERO_FULL_HEIGHT,
  HERO_BODY_HEIGHT: HERO_FULL_HEIGHT / 1.5,
  HERO_HEIGHT: em(16),
  HERO_BUTTON_WIDTH: DEVICE_WIDTH / 2 - em(13),

  CHANNEL_LOGO: em(2.7),
  TITLE_IMAGE_HEIGHT: em(6),
  TITLE_IMAGE_WIDTH: em(25),
  LOGO_WIDTH: em(11.5),
  LOGO_WIDTH_SMALL: em(7.5),
  LOGO_WIDTH_LARGE: em(12.5),
  LOGO_SIDEBAR: em(3.5),
  FIGHTCARD_PARTICIPANT_IMAGE_HEIGHT: em(6.1),
  FIGHTCARD_PARTICIPANT_IMAGE_WIDTH: em(6.1),

  FONT_SIZE_TITLE: em(2),
  FONT_SIZE_X_BIGGER: em(1.75),
  FONT_SIZE_BIGGER: em(1.5),
  FONT_SIZE_BIG: em(1.25),
  FONT_SIZE: em(1),
  FONT_SIZE_SMALL: em(0.875),
  FONT_SIZE_SMALLER: em(0.75),
  FONT_SIZE_SMALLEST: em(0.625),
  FONT_SIZE_X_SMALLEST: em(0.5),

  ICON_SIZE: em(1),
  ICON_SIZE_SMALL: em(0.5),
  ICON_SIZE_BIG: em(1.25),
  ICON_SIZE_LARGE: em(1.5),
  ICON_SIZE_XLARGE: em(1.8),
  ICON_SIZE_XXLARGE: em(2.5),
  ICON_SIZE_XXXLARGE: em(3),
  SIDEBAR_ICON_SIZE: em(1.3),
  VIDEO_HEADER_ICON_SIZE_BIG: isLowRes ? 29 : 44,

  BORDER_SMALLER: em(0.025),
  BORDER_SMALL: em(0.075),
  BORDER: em(0.1),
  BORDER_BIG: em(0.2),
  BORDER_RADIUS_SMALL: em(0.1),
  BORDER_RADIUS: em(0.15),
  BORDER_RADIUS_BIG: em(0.16),
  BORDER_RADIUS_BIGGER: em(0.25),

  GUTTER_XXLARGE: em(6),
  GUTTER_XLARGE: em(4.5),
  GUTTER_LARGER: em(4),
  GUTTER_LARGE: em(3),
  GUTTER_BIGGER: em(2),
  GUTTER_BIG: em(1.5),
  GUTTER: em(1),
  GUTTER_MEDIUM: em(0.75),
  GUTTER_SMALL: em(0.5),
  GUTTER_SMALLER: em(0.25),

  PADDING_BIG: em(1.875),
  PADDING_SLIGHTLY_BIG: em(1.3),
  PADDING: em(1.25),
  PADDING_SMALL: em(0.625),
  PADDING_SMALLER: em(0.3125),
  PADDING_SMALLEST: em(0.125),
  PADDING_TINY: em(0.0125),

  BUTTON_HEIGHT: em(2.5),
  BUTTON_WIDTH: em(5),
  LARGE_BUTTON_WIDTH: em(15),
  BUTTON_DISABLED_OPACITY: 0.3,
  LOADER_HEIGHT: em(2.5),
  INPUT_FIELD_WIDTH: em(28),
  INPUT_FIELD_HEIGHT: em(4),

  TAB_BAR_HEIGHT: em(4),
  SIDENAVBAR_WIDTH: em(15),
  SIDEBAR_TAB_HEIGHT: em(4),
  ACTIVE_INDICATOR_HEIGHT: em(0.12),
  SIDEBAR_COLLAPSED: em(5.5),
  SIDEBAR_EXPANDED: em(16),

  EPG_GRADIENT_WIDTH: em(6),
  EPG_BASE_OPACITY: 1,
  EPG_PLACEHOLDER_OPACITY: 0.8,
  EPG_LOCKED_OPACITY: 0.5,
  EPG_EVENT_OPACITY: 0.5,

  LICENCES_LIST_HEIGHT: em(26),
  LICENCES_LIST_HEIGHT_SHORT: em(20),
  LICENCES_ITEM_HEIGHT: em(24),
  LICENCES_ITEM_HEIGHT_SHORT: em(18),

  /** Position to which a vertical list scrolls an item: 0 is the top of the list, 1 the bottom. */
  VERTICAL_SCROLL_VIEW_OFFSET: isWebBased ? 0.1 : 0.3,

  TEXT_SHADOW: {
    textShadowColor: fixedColors.BLACK_COLOR,
    textShadowOffset: { width: 2, height: 2 },
    textShadowRadius: 2,
  },
  HERO_TEXT_SHADOW: {
    textShadowColor: 'rgba(0, 0, 0, 0.8)',
    textShadowOffset: { width: 1, height: 1 },
    textShadowRadius: 4,
  },
};

function androidMultiplier(): number {
  if (!isAndroid) return 1;
  return 25 / (SCREEN_WIDTH <= LOW_RES_WIDTH ? 16 * 0.8 : 16);
}
/**
 * Factor that enlarges the texts of the player's live programme card.
 * @public For a packaged application, whose layout unit is smaller.
 */
export const ANDROID_EM_MULTIPLIER = androidMultiplier();

/**
 * Maximum height of a title that takes one line on Android, in layout units. A card whose title is
 * higher needs the layout for two lines.
 * @public For a packaged application.
 */
export const ANDROID_VIDEO_TITLE_HEIGHT_LIMIT = 18;
/**
 * Like `ANDROID_VIDEO_TITLE_HEIGHT_LIMIT`, but for Apple TV.
 * @public For a packaged application.
 */
export const TVOS_VIDEO_TITLE_HEIGHT_LIMIT = 35;

/**
 * Returns how much of a scrolling list is rendered at a time, as a multiple of the list's visible
 * length.
 * @public Not used by this client. Kept for React Native's own list.
 */
export const getWindowSize = (): number => (isPlatformTvos || isWebBased ? 10 : 3);

/**
 * Style of a list that places its cards side by side.
 * @public For rows of cards.
 */
export const containerViewStyle = { flexDirection: 'row' } as const;

interface CardTitleSettings {
  customizations?: { fonts?: { cardTitle?: { scale?: number } } };
}

/** Returns the factor by which the tenant enlarges the titles of all cards, if it is set. */
export const getRealmFontScale = (settings: CardTitleSettings | undefined): number | undefined =>
  settings?.customizations?.fonts?.cardTitle?.scale;

export const getRealmFontSize = (size: number, scale?: number): number => size * (scale || 1);
