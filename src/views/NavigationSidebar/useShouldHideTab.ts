import { tabKeyOf } from '../../focus/focusKeys';
import { LiveEventSelectors } from '../../lib/store/liveEvent/selectors';
import { useStore } from '../../lib/store/useStore';
import { ROUTE_NAMES } from '../../navigation/routes';

export const LIVE_TAB = tabKeyOf(ROUTE_NAMES.LiveNowPlaylist);

export const isLiveTab = (section: string) =>
  section.toLowerCase() === ROUTE_NAMES.LiveNowPlaylist.toLowerCase();

/**
 * Returns whether a tab is hidden, and a text that follows its title. The tab of live events displays
 * their number, and is hidden if there are none.
 */
export function useShouldHideTab(section: string) {
  const total = useStore(LiveEventSelectors.getTotalCount);
  if (!isLiveTab(section)) return { shouldHideTab: false, tabLabelSuffix: '' };
  return { shouldHideTab: total === 0, tabLabelSuffix: ` (${total})` };
}
