import { StyleSheet, type ViewStyle } from 'react-native';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

const theme = getTheme();

export const PROFILE_SIDEBAR_IMAGE_SIZE = em(2.5);

/** Where the tabs go on beyond their part of the menu. */
const FADE = Styles.GUTTER;
const fadingOut = `linear-gradient(transparent, black ${FADE}px calc(100% - ${FADE}px), transparent)`;

/** The looks of both side menus, of the main screens and of the account. */
export const styles = StyleSheet.create({
  sidebarWrapper: {
    zIndex: 6,
    width: Styles.SIDEBAR_COLLAPSED + 1,
    height: Styles.DEVICE_HEIGHT,
    overflow: 'hidden',
    backgroundColor: theme.BACKGROUND_COLOR,
  },
  sidebarWrapperExpanded: { width: Styles.SIDEBAR_EXPANDED },
  /** Over the content, which is out of reach while the menu is open. */
  overlay: {
    position: 'absolute',
    zIndex: 5,
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
    backgroundColor: theme.BACKGROUND_COLOR,
    opacity: 0.5,
  },

  logoContainer: { height: '25%', justifyContent: 'center', alignItems: 'center' },
  logo: { width: Styles.LOGO_SIDEBAR, height: Styles.LOGO_SIDEBAR },
  logoExpanded: { width: 2 * Styles.LOGO_SIDEBAR, height: 1.5 * Styles.LOGO_SIDEBAR },
  hiddenFocus: { width: 5, height: 5 },

  focusGuide: { flex: 1 },
  sidebarMenuSectionList: {
    height: 0.75 * Styles.DEVICE_HEIGHT,
    paddingBottom: Styles.GUTTER,
    justifyContent: 'space-between',
  },
  sidebarPrimarySection: { flex: 1, overflow: 'hidden', mask: fadingOut } as ViewStyle,
  /** The first and the last tab come to rest where nothing fades. */
  tabs: { paddingVertical: FADE },
  sidebarSecondarySection: { flexShrink: 0 },
  menuSeparator: {
    height: 2,
    marginVertical: Styles.GUTTER_SMALL,
    marginHorizontal: '20%',
    backgroundColor: theme.WHITE_TRANSLUCENT,
  },
  menuSeparatorHidden: { backgroundColor: 'transparent' },

  sidebarTabFocusGuideContainer: { flexDirection: 'row' },
  sidebarTabFocusGuide: { width: 1 },
  sidebarTabContainer: {
    flexDirection: 'row',
    alignItems: 'center',
    width: Styles.SIDEBAR_EXPANDED,
    height: Styles.SIDEBAR_TAB_HEIGHT,
  },
  sidebarTabContainerFocused: {
    borderEndWidth: em(0.2),
    borderColor: theme.PRIMARY_COLOR,
    backgroundColor: theme.WHITE_TRANSLUCENT,
  },
  sidebarTabText: {
    flexShrink: 1,
    color: theme.WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_BIG,
  },
  sidebarTabTextHidden: { width: 1, opacity: 0 },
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
  profileTextContainer: { flexShrink: 1, justifyContent: 'center' },
  profileName: { color: theme.WHITE_COLOR },

  row: { flexDirection: 'row', width: Styles.SIDEBAR_EXPANDED },
  button: { minWidth: em(10), height: Styles.BUTTON_HEIGHT, borderRadius: 15, marginBottom: 0 },
  buttonRow: {
    height: Styles.SIDEBAR_TAB_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: Styles.GUTTER_BIG,
  },
  languageIconContainerExpanded: { justifyContent: 'center', marginEnd: Styles.GUTTER_BIG },
});
