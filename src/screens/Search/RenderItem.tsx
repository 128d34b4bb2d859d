import { memo, useCallback, useMemo } from 'react';
import type { View } from 'react-native';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { SearchEvents } from '../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../foundation/analytics/removeProtectedData';
import { isEqual } from '../../foundation/values';
import type { ContentItem } from '../../lib/store/content/model';
import type { Row } from '../../lib/store/content/selectors';
import { ContentSection } from '../../lib/store/content/vocabulary';
import { useTranslate } from '../../localisation/context';
import { Bucket } from '../../views/ContentRow/Bucket';
import { openResult } from './openResult';
import { fetchMoreResults } from './searchRequests';

interface Props {
  item: Row;
  index: number;
  isLast: boolean;
  nextFocusUp: View | null;
  handleOnRowFocusChanged: (index: number) => void;
}

/** One row of the search. */
export const RenderItem = memo(
  function RenderItem({ item: row, index, isLast, nextFocusUp, handleOnRowFocusChanged }: Props) {
    const { translate } = useTranslate();
    const track = useTrack();
    const named = useMemo(() => {
      const title = translate(row.rowTypeData?.title ?? '');
      return { ...row, rowTypeData: { ...row.rowTypeData, title } };
    }, [row, translate]);
    const press = useCallback(
      (item: ContentItem) => {
        const { id, type, accessLevel, title } = item;
        track(SearchEvents.CLICK, removeProtectedData({ id, type, accessLevel, title }));
        openResult(item);
      },
      [track],
    );
    return (
      <Bucket
        data={named}
        index={index}
        section={ContentSection.SEARCH}
        isLastBucket={isLast}
        // The viewer is in the field.
        shouldFocusFirstRow={false}
        onCardPress={press}
        onRowFocusChange={handleOnRowFocusChanged}
        fetchNextPage={() => fetchMoreResults(row.bucketId)}
        nextFocusUp={nextFocusUp}
      />
    );
  },
  // More of one row gives all of them anew.
  (before, after) =>
    before.index === after.index &&
    before.isLast === after.isLast &&
    before.nextFocusUp === after.nextFocusUp &&
    isEqual(before.item, after.item),
);
