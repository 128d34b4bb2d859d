import { useEffect } from 'react';
import { ScreenContainer } from '../../focus/ScreenContainer';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { SearchEvents } from '../../foundation/analytics/analyticsEvents';
import { getStore } from '../../lib/store/core/holder';
import { PopularActions } from '../../lib/store/popular/actions';
import { ROUTE_NAMES } from '../../navigation/routes';
import { isPlatformTvos } from '../../platform/detection';
import { Search } from './Search';

/** The search screen. Also loads popular titles, which are displayed until the viewer enters a text. */
export function SearchContainer() {
  const track = useTrack();
  // biome-ignore lint/correctness/useExhaustiveDependencies: run only when the screen opens
  useEffect(() => {
    track(SearchEvents.OPEN);
    getStore()?.dispatch(PopularActions.fetchPopularRequest());
  }, []);
  return (
    <ScreenContainer screenName={ROUTE_NAMES.Search} hasSidebar={!isPlatformTvos}>
      <Search />
    </ScreenContainer>
  );
}
