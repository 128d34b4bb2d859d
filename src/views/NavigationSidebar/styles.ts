import { StyleSheet, type ViewStyle } from 'react-native';
import { $fade } from '../../foundation/theme/colors';
import { fadingOut } from '../../foundation/theme/fadingOut';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { textDirection } from '../../platform/textDirection';

const theme = getTheme();

/** Shadows know left and right alone. */
const towardsStart = textDirection.isRightToLeft ? 1 : -1;

export const PROFILE_SIDEBAR_IMAGE_SIZE = em(2.5);

/** Where the tabs go on beyond their part of the menu. */
export const FADE = Styles.GUTTER_SMALL;

const MENU_HEIGHT = 0.75 * Styles.DEVICE_HEIGHT;
const SEPARATOR = { height: 2, marginVertical: Styles.GUTTER_SMALL };

/**
 * How high the upper part of the main menu is, over so many other tabs. It has room for whole tabs:
 * half an icon at the end of the closed menu would look like a fault.
 */
export function heightAbove(tabs: number): number {
  const { SIDEBAR_TAB_HEIGHT: tabHeight } = Styles;
  const below =
    tabs && tabs * tabHeight + 2 * FADE + SEPARATOR.height + 2 * SEPARATOR.marginVertical;
  const count = Math.floor((MENU_HEIGHT - below - 2 * FADE) / tabHeight);
  return count * tabHeight + 2 * FADE;
}

/** Changes that the graphics processor makes by itself. */
const quickly = (property: 'opacity' | 'transform') =>
  ({
    transitionProperty: property,
    transitionDuration: '180ms',
    willChange: property,
  }) as ViewStyle;

/** The looks of both side menus, of the main screens and of the account. */
export const styles = StyleSheet.create({
  /** The content begins beside the closed menu, and the open one lies over it. */
  frame: { zIndex: 6, pointerEvents: 'box-none' },
  sidebarWrapper: { height: Styles.DEVICE_HEIGHT, backgroundColor: theme.BACKGROUND_COLOR },
  /** Over the content while the menu is open. */
  overlay: {
    position: 'absolute',
    zIndex: 5,
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
    backgroundColor: $fade(theme.BACKGROUND_COLOR, 0.5),
    opacity: 0,
    pointerEvents: 'none',
    ...quickly('opacity'),
  },
  overlayShown: { opacity: 1, pointerEvents: 'auto' },
  /** Texts and pictures that go on under the menu end softly. */
  shade: { marginStart: Styles.SIDEBAR_EXPANDED, width: em(8), height: '100%' },

  logoContainer: {
    width: Styles.SIDEBAR_EXPANDED,
    height: '25%',
    justifyContent: 'center',
    alignItems: 'center',
    ...quickly('transform'),
  },
  logo: { width: 2 * Styles.LOGO_SIDEBAR, height: 1.5 * Styles.LOGO_SIDEBAR },
  /** A pointer must not find it. */
  hiddenFocus: { width: 5, height: 5, pointerEvents: 'none' },

  /** As wide as the closed menu: it must not reach under the content. */
  focusGuide: { flex: 1, width: Styles.SIDEBAR_COLLAPSED },
  sidebarMenuSectionList: {
    width: Styles.SIDEBAR_EXPANDED,
    height: MENU_HEIGHT,
    justifyContent: 'space-between',
  },
  sidebarPrimarySection: { overflow: 'hidden', mask: fadingOut(FADE) } as ViewStyle,
  tabList: { height: '100%' },
  /** The first and the last tab come to rest where nothing fades. */
  tabs: { paddingVertical: FADE },
  sidebarSecondarySection: { flexShrink: 0 },
  /** Below the icons; where there are none, it is only seen in the open menu. */
  menuSeparator: {
    width: 0.6 * Styles.SIDEBAR_COLLAPSED,
    ...SEPARATOR,
    marginStart: 0.2 * Styles.SIDEBAR_COLLAPSED,
    backgroundColor: theme.WHITE_TRANSLUCENT,
  },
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
    // A border would take room, and the title would be laid out anew.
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
