import { stringEnum, type ValueOf } from '../foundation/stringEnum';
import { BUTTON_LABELS } from '../localisation/labelKeys';

/** Names of the screens inside nested navigators. */
export const ROUTE_NAMES = {
  Browse: 'Browse',
  CustomSection: 'CustomSection',
  ForgotPassword: 'ForgotPassword',
  Home: 'Home',
  LicenceTerms: 'LicenceTerms',
  Login: 'Login',
  Partitions: 'Partitions',
  Schedule: 'Schedule',
  Search: 'Search',
  WelcomeScreen: 'WelcomeScreen',
  Subscriptions: 'Subscriptions',
  Favourite: 'Favourite',
  History: 'History',
  EPG: 'EPG',
  Preferences: 'Preferences',
  LiveNowPlaylist: 'LiveNow',
  SelectProfile: 'SelectProfile',
  EditProfile: 'EditProfile',
  AvatarSelection: 'AvatarSelection',
  WatchlistsSelection: 'WatchlistsSelection',
  Watchlist: 'Watchlist',
} as const;

/** Names of the routes in the root navigator. */
export const STACK_NAMES = {
  Alert: 'Alert',
  AppSwitcherInterstitial: 'AppSwitcherInterstitial',
  Guest: 'Guest',
  Splash: 'Splash',
  Main: 'Main',
  Authentication: 'Authentication',
  Video: 'Video',
  VideoWithOverlay: 'VideoWithOverlay',
  Account: 'Account',
  Upgrade: 'Upgrade',
  VideoPlayer: 'VideoPlayer',
  Playlist: 'Playlist',
  Season: 'Season',
  LicenceSelection: 'LicenceSelection',
  Stuff: 'Stuff',
  Profile: 'Profile',
  Watchlists: 'Watchlists',
} as const;
export type StackName = keyof typeof STACK_NAMES;
export type RouteName = ValueOf<typeof ROUTE_NAMES> | StackName;

/** The values by which entries of the service's menu refer to screens of the client. */
export const TabValues = {
  Home: 'home',
  Account: 'account',
  Browse: 'browse',
  Live: BUTTON_LABELS.LIVE_NOW,
  Schedule: 'schedule',
  Search: 'search',
  EPG: 'epg',
  SIGN_IN: 'signIn',
} as const;

/**
 * URL paths of screens. Some screens, such as the choice of a profile, have none.
 * @public For builds with an address bar.
 */
export const ROUTES_PATHS: Partial<Record<RouteName, string>> = {
  Alert: '/alert',
  Browse: '/browse',
  CustomSection: '/section/:section',
  ForgotPassword: '/login/forgot-password',
  Home: '/home',
  LicenceSelection: '/licences',
  LicenceTerms: '/terms',
  LiveNow: '/live',
  Login: '/login',
  Playlist: '/playlist/:id',
  Schedule: '/schedule',
  Search: '/search',
  Splash: '/',
  Upgrade: '/licences/upgrade',
  VideoPlayer: '/video/:type/:id',
  WelcomeScreen: '/welcome',
  Season: '/season/:id',
  Subscriptions: '/account/licences',
  Favourite: '/account/favourites',
  History: '/account/history',
  EPG: '/epg',
  Account: '/account/licences',
  Authentication: '/login',
  Guest: '/welcome',
  Main: '/home',
};

/**
 * The screens of the sections "home" and "browse".
 * @public For menus that refer to a screen by the name of its section.
 */
export const PRIMARY_ROUTES = { home: ROUTE_NAMES.Home, browse: ROUTE_NAMES.Browse } as const;

export const MainScreens = stringEnum(
  'Home',
  'Browse',
  'CustomSection',
  'EPG',
  'Schedule',
  'Search',
);
export const AccountScreens = stringEnum('Subscriptions', 'Favourite', 'History');
export const AuthScreens = stringEnum('Login', 'ForgotPassword');

/** Screens whose lists render only nearby items where the client runs in a device's browser. */
export const VIRTUALISED_ROUTES: readonly string[] = [
  ROUTE_NAMES.Home,
  ROUTE_NAMES.Browse,
  ROUTE_NAMES.Schedule,
  ROUTE_NAMES.Search,
  ROUTE_NAMES.CustomSection,
];

export const ANCHOR_PREFIX = 'anchor';

const contains = (text: string, part: string) => text.toLowerCase().includes(part.toLowerCase());

/**
 * Whether a link leads to a place on the same page.
 * @public For pages with such links.
 */
export const isAnchor = (text: string | null | undefined) => contains(text ?? '', ANCHOR_PREFIX);
/**
 * Whether a screen is displayed beside the main menu.
 * @public For components that look different on these screens.
 */
export const isMainScreen = (name: string) => name in MainScreens;
/**
 * Whether a screen belongs to the account.
 * @public For components that look different on these screens.
 */
export const isAccountScreen = (name: string) => name in AccountScreens;
/**
 * Whether a screen belongs to the sign-in, such as the form for a new password.
 * @public For components that look different on these screens.
 */
export const isAuthScreen = (name: string) => name in AuthScreens;
export const isVideoPlayerScreen = (name: string) => contains(name, STACK_NAMES.VideoPlayer);
/**
 * Whether opening this screen ends the current playlist. Only the player continues the playlist.
 * @public For playlists that continue with the next video.
 */
export const shouldResetPlaylist = (name: string) => !isVideoPlayerScreen(name);
