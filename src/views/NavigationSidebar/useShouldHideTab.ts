import { tabKeyOf } from '../../focus/focusKeys';
import { LiveEventSelectors } from '../../lib/store/liveEvent/selectors';
import { useStore } from '../../lib/store/useStore';
import { ROUTE_NAMES } from '../../navigation/routes';

export const LIVE_TAB = tabKeyOf(ROUTE_NAMES.LiveNowPlaylist);

export const isLiveTab = (section: string) =>
  section.toLowerCase() === ROUTE_NAMES.LiveNowPlaylist.toLowerCase();

/**
 * For the tab of live events, returns a suffix with their number, and whether to hide the tab because
 * there are none. Other tabs get no suffix.
 */
export function useShouldHideTab(section: string) {
  const total = useStore(LiveEventSelectors.getTotalCount);
  if (!isLiveTab(section)) return { shouldHideTab: false, tabLabelSuffix: '' };
  return { shouldHideTab: total === 0, tabLabelSuffix: ` (${total})` };
}
