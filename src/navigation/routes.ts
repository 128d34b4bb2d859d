import { sameNames, type ValueOf } from '../foundation/sameNames';
import { BUTTON_LABELS } from '../localisation/labelKeys';

/** The screens inside a stack or a drawer. */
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

/** The routes of the root navigator. */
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

/** By which view an entry of the service's menu names a screen. */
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

/** @public Addresses for builds that have an address bar. */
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

/** @public For menus that name a screen by its section. */
export const PRIMARY_ROUTES = { home: ROUTE_NAMES.Home, browse: ROUTE_NAMES.Browse } as const;

export const MainScreens = sameNames(
  'Home',
  'Browse',
  'CustomSection',
  'EPG',
  'Schedule',
  'Search',
);
export const AccountScreens = sameNames('Subscriptions', 'Favourite', 'History');
export const AuthScreens = sameNames('Login', 'ForgotPassword');

/** Screens whose lists draw only what is near, in the browser of a set. */
export const VIRTUALISED_ROUTES: readonly string[] = [
  ROUTE_NAMES.Home,
  ROUTE_NAMES.Browse,
  ROUTE_NAMES.Schedule,
  ROUTE_NAMES.Search,
  ROUTE_NAMES.CustomSection,
];

export const ANCHOR_PREFIX = 'anchor';

const contains = (text: string, part: string) => text.toLowerCase().includes(part.toLowerCase());

/** @public For links to a place on the same page. */
export const isAnchor = (text: string | null | undefined) => contains(text ?? '', ANCHOR_PREFIX);
/** @public For frames that are drawn around a group of screens. */
export const isMainScreen = (name: string) => name in MainScreens;
/** @public The same for the account. */
export const isAccountScreen = (name: string) => name in AccountScreens;
/** @public The same for signing in. */
export const isAuthScreen = (name: string) => name in AuthScreens;
export const isVideoPlayerScreen = (name: string) => contains(name, STACK_NAMES.VideoPlayer);
/** @public For playlists that go on from one video to the next. */
export const shouldResetPlaylist = (name: string) => !isVideoPlayerScreen(name);
