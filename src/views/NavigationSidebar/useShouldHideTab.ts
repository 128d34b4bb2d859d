import { tabKeyOf } from '../../focus/focusKeys';
import { LiveEventSelectors } from '../../lib/store/liveEvent/selectors';
import { useStore } from '../../lib/store/useStore';
import { ROUTE_NAMES } from '../../navigation/routes';

export const LIVE_TAB = tabKeyOf(ROUTE_NAMES.LiveNowPlaylist);

export const isLiveTab = (section: string) =>
  section.toLowerCase() === ROUTE_NAMES.LiveNowPlaylist.toLowerCase();

/**
 * Returns whether to hide a tab, and a suffix for its label. Only the tab of live events is affected:
 * it displays the number of events, and is hidden if there are none.
 */
export function useShouldHideTab(section: string) {
  const total = useStore(LiveEventSelectors.getTotalCount);
  if (!isLiveTab(section)) return { shouldHideTab: false, tabLabelSuffix: '' };
  return { shouldHideTab: total === 0, tabLabelSuffix: ` (${total})` };
}
