import { StyleSheet, type ViewStyle } from 'react-native';
import { $fade } from '../../foundation/theme/colors';
import { fadingOut } from '../../foundation/theme/fadingOut';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { textDirection } from '../../platform/textDirection';

const theme = getTheme();

/**
 * 1 or -1: the sign of a horizontal offset towards the start of a line of text. Shadows need it,
 * because they aren't mirrored automatically in right-to-left layouts.
 */
const towardsStart = textDirection.isRightToLeft ? 1 : -1;

export const PROFILE_SIDEBAR_IMAGE_SIZE = em(2.5);

/** Distance over which tabs fade out at the top and the bottom of their list, in pixels. */
export const FADE_LENGTH = Styles.GUTTER_SMALL;

const MENU_HEIGHT = 0.75 * Styles.DEVICE_HEIGHT;
const LOGO_HEIGHT = Styles.DEVICE_HEIGHT - MENU_HEIGHT;
const SEPARATOR = { height: 2, marginVertical: Styles.GUTTER_SMALL };

/**
 * Returns the height of the menu's upper part, in pixels. It has space for whole tabs only, so that no
 * icon is cut off.
 */
export function getPrimaryMenuHeight(secondaryTabCount: number): number {
  const { SIDEBAR_TAB_HEIGHT: tabHeight } = Styles;
  const secondaryHeight =
    secondaryTabCount &&
    secondaryTabCount * tabHeight +
      2 * FADE_LENGTH +
      SEPARATOR.height +
      2 * SEPARATOR.marginVertical;
  const primaryTabCount = Math.floor((MENU_HEIGHT - secondaryHeight - 2 * FADE_LENGTH) / tabHeight);
  return primaryTabCount * tabHeight + 2 * FADE_LENGTH;
}

/** Returns the styles of a short transition, which runs on the graphics processor. */
const createTransition = (property: 'opacity' | 'transform') =>
  ({
    transitionProperty: property,
    transitionDuration: '180ms',
    willChange: property,
  }) as ViewStyle;

/** Styles of both side menus: the one of the main screens and the one of the account. */
export const styles = StyleSheet.create({
  /** Displays the open menu above the content. The content starts beside the closed menu. */
  frame: { zIndex: 6, pointerEvents: 'box-none' },
  sidebarWrapper: { height: Styles.DEVICE_HEIGHT, backgroundColor: theme.BACKGROUND_COLOR },
  /** Darkens the content while the menu is open. */
  overlay: {
    position: 'absolute',
    zIndex: 5,
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
    backgroundColor: $fade(theme.BACKGROUND_COLOR, 0.5),
    opacity: 0,
    pointerEvents: 'none',
    ...createTransition('opacity'),
  },
  overlayShown: { opacity: 1, pointerEvents: 'auto' },
  /** Fades out texts and images beside the open menu, which covers a part of them. */
  shade: { marginStart: Styles.SIDEBAR_EXPANDED, width: em(8), height: '100%' },

  logoContainer: {
    width: Styles.SIDEBAR_EXPANDED,
    height: LOGO_HEIGHT,
    justifyContent: 'center',
    alignItems: 'center',
    ...createTransition('transform'),
  },
  logo: { width: 2 * Styles.LOGO_SIDEBAR, height: 1.5 * Styles.LOGO_SIDEBAR },
  /** Keeps the pointer from focusing this invisible control. */
  hiddenFocus: { width: 5, height: 5, pointerEvents: 'none' },

  /**
   * The focus guide is as wide as the closed menu. If it were wider, arrow keys could find it behind
   * the content. It also covers the logo, so that an arrow key leads to the menu from controls beside
   * the logo.
   */
  focusGuide: {
    flex: 1,
    width: Styles.SIDEBAR_COLLAPSED,
    marginTop: -LOGO_HEIGHT,
    paddingTop: LOGO_HEIGHT,
  },
  sidebarMenuSectionList: {
    width: Styles.SIDEBAR_EXPANDED,
    height: MENU_HEIGHT,
    justifyContent: 'space-between',
  },
  sidebarPrimarySection: { overflow: 'hidden', mask: fadingOut(FADE_LENGTH) } as ViewStyle,
  tabList: { height: '100%' },
  /** Keeps the first and the last tab out of the area where the list fades out. */
  tabs: { paddingVertical: FADE_LENGTH },
  sidebarSecondarySection: { flexShrink: 0 },
  /** A line between the two parts of the menu. */
  menuSeparator: {
    width: 0.6 * Styles.SIDEBAR_COLLAPSED,
    ...SEPARATOR,
    marginStart: 0.2 * Styles.SIDEBAR_COLLAPSED,
    backgroundColor: theme.WHITE_TRANSLUCENT,
  },
  /**
   * For menus without icons: moves the separator out of the part that stays visible when the menu is
   * closed.
   */
  menuSeparatorHidden: { marginStart: Styles.SIDEBAR_COLLAPSED },

  sidebarTabFocusGuideContainer: { flexDirection: 'row' },
  sidebarTabFocusGuide: { width: 1 },
  sidebarTabContainer: {
    flexDirection: 'row',
    alignItems: 'center',
    width: Styles.SIDEBAR_EXPANDED,
    height: Styles.SIDEBAR_TAB_HEIGHT,
  },
  sidebarTabContainerFocused: {
    // Use a shadow for the line at the end of the tab. A border would need space, so the title would be
    // laid out again.
    boxShadow: `inset ${towardsStart * em(0.2)}px 0 ${theme.PRIMARY_COLOR}`,
    backgroundColor: theme.WHITE_TRANSLUCENT,
  },
  sidebarTabText: {
    flexShrink: 1,
    marginStart: Styles.GUTTER_SMALLER,
    color: theme.WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_BIG,
  },
  iconContainer: {
    alignItems: 'center',
    justifyContent: 'center',
    width: Styles.SIDEBAR_COLLAPSED,
    height: '100%',
  },
  activeIndicator: {
    position: 'absolute',
    bottom: (Styles.SIDEBAR_TAB_HEIGHT - Styles.SIDEBAR_ICON_SIZE) / 2 - Styles.GUTTER_SMALL,
    width: Styles.SIDEBAR_ICON_SIZE,
    borderBottomWidth: Styles.ACTIVE_INDICATOR_HEIGHT,
    borderColor: theme.PRIMARY_COLOR,
    borderRadius: Styles.ACTIVE_INDICATOR_HEIGHT,
  },
  inactiveIndicator: { display: 'none' },

  sidebarProfileTabContainerFocused: { backgroundColor: theme.WHITE_TRANSLUCENT },
  profileImage: {
    width: PROFILE_SIDEBAR_IMAGE_SIZE,
    height: PROFILE_SIDEBAR_IMAGE_SIZE,
    borderRadius: PROFILE_SIDEBAR_IMAGE_SIZE / 2,
  },
  profileTextContainer: {
    flexShrink: 1,
    justifyContent: 'center',
    marginStart: Styles.GUTTER_SMALLER,
  },
  profileName: { color: theme.WHITE_COLOR },

  row: { flexDirection: 'row', width: Styles.SIDEBAR_EXPANDED, pointerEvents: 'box-none' },
  button: { minWidth: em(10), height: Styles.BUTTON_HEIGHT, borderRadius: 15, marginBottom: 0 },
  buttonRow: {
    height: Styles.SIDEBAR_TAB_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: Styles.GUTTER_BIG,
  },
  languageIconContainerExpanded: { justifyContent: 'center', marginEnd: Styles.GUTTER_BIG },
});
