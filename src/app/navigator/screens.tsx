import { LazyComponent } from '../../components/LazyComponent';
import { withMappedNavigationProps } from '../../navigation/withMappedNavigationProps';
import { isWebBased } from '../../platform/detection';
import type { VideoPlayerParams } from '../../views/Video/playEntry';
import { lazyScreen } from './lazyScreen';

const loadHome = async () => (await import('../../screens/Main/Home/Home')).Home;

/**
 * The Home screen. Its code is loaded when the screen is first displayed, or earlier by
 * `loadFirstScreen`.
 */
export const Home = lazyScreen(loadHome);
export const Browse = lazyScreen(
  async () => (await import('../../screens/Main/Browse/Browse')).Browse,
);
export const Schedule = lazyScreen(
  async () => (await import('../../screens/Main/Schedule/Schedule')).Schedule,
);
export const CustomSection = withMappedNavigationProps(
  lazyScreen(
    async () => (await import('../../screens/Main/CustomSection/CustomSection')).CustomSection,
  ),
);
const loadAlert = async () => (await import('../../screens/Alert/Alert')).AlertContainer;
export const AlertContainer = lazyScreen(loadAlert);
export const Upgrade = lazyScreen(
  async () => (await import('../../screens/Upgrade/Upgrade')).Upgrade,
);
export const AppSwitcherInterstitial = lazyScreen(
  async () =>
    (await import('../../screens/AppSwitcherInterstitial/AppSwitcherInterstitial'))
      .AppSwitcherInterstitial,
);
export const MultiLoginContainer = lazyScreen(
  async () =>
    (await import('../../screens/Authentication/PinLogin/MultiLoginContainer')).MultiLoginContainer,
);
export const ForgotPassword = lazyScreen(
  async () =>
    (await import('../../screens/Authentication/ForgotPassword/ForgotPassword')).ForgotPassword,
);
export const SelectProfile = lazyScreen(
  async () => (await import('../../screens/Profile/SelectProfile/SelectProfile')).SelectProfile,
);
export const EditProfile = withMappedNavigationProps(
  lazyScreen(
    async () => (await import('../../screens/Profile/EditProfile/EditProfile')).EditProfile,
  ),
);
export const AvatarSelection = withMappedNavigationProps(
  lazyScreen(
    async () => (await import('../../screens/Profile/EditProfile/AvatarSelection')).AvatarSelection,
  ),
);
/**
 * The navigator and the menu of the account are loaded separately, because viewers without a session
 * don't need them.
 */
export const AccountStack = lazyScreen(async () => (await import('./AccountStack')).AccountStack);
export const LicenceTerms = lazyScreen(
  async () => (await import('../../screens/Licence/terms/LicenceTerms')).LicenceTerms,
);
export const SearchContainer = lazyScreen(async () => {
  const [{ addSearchSlices }, { SearchContainer }] = await Promise.all([
    import('../../lib/store/searchSlices'),
    import('../../screens/Search/SearchContainer'),
  ]);
  addSearchSlices();
  return SearchContainer;
});
export const WelcomeScreen = lazyScreen(async () => {
  const [{ addUpcomingSlice }, { WelcomeScreen }] = await Promise.all([
    import('../../lib/store/upcomingSlice'),
    import('../../screens/Guest/WelcomeScreen'),
  ]);
  addUpcomingSlice();
  return WelcomeScreen;
});
export const VideoPlayer = withMappedNavigationProps(
  lazyScreen<VideoPlayerParams>(async () => {
    // Add the store's slices before the screen requests the video, because the store would ignore the
    // request without them.
    const [{ addPlaybackSlices }, { VideoPlayerContainer }] = await Promise.all([
      import('../../lib/store/playbackSlices'),
      import('../../views/Video/VideoPlayerScreen'),
    ]);
    addPlaybackSlices();
    return VideoPlayerContainer;
  }),
);
export const Playlist = withMappedNavigationProps(
  lazyScreen(
    async () => (await import('../../screens/Main/Playlist/PlaylistContainer')).PlaylistContainer,
  ),
);
export const Season = withMappedNavigationProps(
  lazyScreen(
    async () => (await import('../../screens/Main/Season/SeasonContainer')).SeasonContainer,
  ),
);
export const LicenceSelection = withMappedNavigationProps(
  lazyScreen(
    async () => (await import('../../screens/Licence/selection/LicenceSelection')).LicenceSelection,
  ),
);

const loadMenu = async () =>
  (await import('../../views/NavigationSidebar/MainStackSidebar')).MainStackSidebar;

/**
 * The side menu of the main screens. Not a `lazyScreen`, so that the main screens work even if the
 * menu's code can't be loaded.
 */
export const MainStackSidebar = LazyComponent(async () => ({ default: await loadMenu() }));

/**
 * Loads the code of Home and of the menu in advance. In a device's browser, also loads the code of
 * alerts: without a network, it couldn't be loaded to tell the viewer that the device is offline.
 */
export const loadFirstScreen = () =>
  Promise.all([loadHome(), loadMenu(), isWebBased && loadAlert()]);
