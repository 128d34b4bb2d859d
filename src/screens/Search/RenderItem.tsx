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

export const RenderItem = memo(
  function RenderItem({ item: row, index, isLast, nextFocusUp, handleOnRowFocusChanged }: Props) {
    const { translate } = useTranslate();
    const track = useTrack();
    const rowWithTitle = useMemo(() => {
      const title = translate(row.rowTypeData?.title ?? '');
      return { ...row, rowTypeData: { ...row.rowTypeData, title } };
    }, [row, translate]);
    const handlePress = useCallback(
      (item: ContentItem) => {
        const { id, type, accessLevel, title } = item;
        track(SearchEvents.CLICK, removeProtectedData({ id, type, accessLevel, title }));
        openResult(item);
      },
      [track],
    );
    return (
      <Bucket
        data={rowWithTitle}
        index={index}
        section={ContentSection.SEARCH}
        isLastBucket={isLast}
        // Leave the focus in the search field, where the viewer types.
        shouldFocusFirstRow={false}
        onCardPress={handlePress}
        onRowFocusChange={handleOnRowFocusChanged}
        fetchNextPage={() => fetchMoreResults(row.bucketId)}
        nextFocusUp={nextFocusUp}
      />
    );
  },
  // Compare the content of the rows, not the objects: all rows are new objects when one of them gets
  // more titles.
  (before, after) =>
    before.index === after.index &&
    before.isLast === after.isLast &&
    before.nextFocusUp === after.nextFocusUp &&
    isEqual(before.item, after.item),
);
