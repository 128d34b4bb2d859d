import type { ComponentType } from 'react';
import { LazyComponent } from '../../components/LazyComponent';
import { withMappedNavigationProps } from '../../navigation/withMappedNavigationProps';
import { restartIfPossible } from '../../platform/application';
import type { VideoPlayerParams } from '../../views/Video/playEntry';
import { FailedScreen } from './FailedScreen';

/**
 * A screen that fails to load can be tried again. When that fails, too, only the client's next start
 * helps: some engines remember for good that a file was missing, and an update takes the old ones away.
 */
function screen<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  let failures = 0;
  const loadOrRestart = async () => {
    try {
      return { default: await load() };
    } catch (error) {
      failures += 1;
      if (failures > 1) restartIfPossible();
      throw error;
    }
  };
  return LazyComponent(loadOrRestart, (retry) => <FailedScreen onRetry={retry} />);
}

const loadHome = async () => (await import('../../screens/Main/Home/Home')).Home;

/** The screens; each is loaded when it is first shown. */
export const Home = screen(loadHome);
export const Browse = screen(async () => (await import('../../screens/Main/Browse/Browse')).Browse);
export const Schedule = screen(
  async () => (await import('../../screens/Main/Schedule/Schedule')).Schedule,
);
export const CustomSection = withMappedNavigationProps(
  screen(
    async () => (await import('../../screens/Main/CustomSection/CustomSection')).CustomSection,
  ),
);
export const AlertContainer = screen(
  async () => (await import('../../screens/Alert/Alert')).AlertContainer,
);
export const Upgrade = screen(async () => (await import('../../screens/Upgrade/Upgrade')).Upgrade);
export const AppSwitcherInterstitial = screen(
  async () =>
    (await import('../../screens/AppSwitcherInterstitial/AppSwitcherInterstitial'))
      .AppSwitcherInterstitial,
);
export const Account = screen(async () => (await import('../../screens/Account/Account')).Account);
export const VideoPlayer = withMappedNavigationProps(
  screen<VideoPlayerParams>(async () => {
    // A session that is asked for before its slice is there would be lost.
    const [{ addPlaybackSlices }, { VideoPlayerContainer }] = await Promise.all([
      import('../../lib/store/playbackSlices'),
      import('../../views/Video/VideoPlayerScreen'),
    ]);
    addPlaybackSlices();
    return VideoPlayerContainer;
  }),
);
export const Playlist = withMappedNavigationProps(
  screen(
    async () => (await import('../../screens/Main/Playlist/PlaylistContainer')).PlaylistContainer,
  ),
);
export const Season = withMappedNavigationProps(
  screen(async () => (await import('../../screens/Main/Season/SeasonContainer')).SeasonContainer),
);
export const NotYet = screen(async () => (await import('../../screens/NotYet/NotYet')).NotYet);

const loadMenu = async () =>
  (await import('../../views/NavigationSidebar/MainStackSidebar')).MainStackSidebar;

/** Without the menu, its screens still serve. */
export const MainStackSidebar = LazyComponent(async () => ({ default: await loadMenu() }));

/** A screen that fails to load is loaded again when it is shown. */
export const loadFirstScreen = () => Promise.all([loadHome(), loadMenu()]);
