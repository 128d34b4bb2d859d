import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Loader } from '../../components/Loader';
import type { ContentItem } from '../../lib/store/content/model';
import { getStore } from '../../lib/store/core/holder';
import type { PagingInfo } from '../../lib/store/core/paging';
import { UpcomingActions } from '../../lib/store/upcoming/actions';
import { FadeInView } from '../../platform/FadeInView';
import { GuestUpcomingEvents } from './GuestUpcomingEvents';

interface Props {
  upcomingEvents: {
    bucketId: string;
    contentList: ContentItem[];
    error?: boolean;
    isFetching?: boolean;
    paging?: PagingInfo;
  };
}

/**
 * The list of upcoming events. Further pages are loaded when the viewer reaches the end of the list.
 */
export const GuestUpcomingEventsContainer = memo(function GuestUpcomingEventsContainer({
  upcomingEvents: { bucketId, contentList, error, isFetching, paging },
}: Props) {
  if (contentList.length === 0) {
    // Show no loading indicator after an error: the service may be unavailable for a long time.
    if (error) return null;
    return (
      // Fade the loading indicator in slowly, so that it doesn't flash during short requests.
      <FadeInView style={StyleSheet.absoluteFill}>
        <Loader />
      </FadeInView>
    );
  }

  function fetchNext() {
    if (isFetching || !paging?.moreDataAvailable) return;
    const p = (paging.page ?? 0) + 1;
    getStore()?.dispatch(
      UpcomingActions.fetchNextPageRequest({ bucketId, p, rpp: 25, displayGeoblockedLive: true }),
    );
  }
  return (
    <FadeInView>
      <GuestUpcomingEvents contentList={contentList} onEndReached={fetchNext} />
    </FadeInView>
  );
});
