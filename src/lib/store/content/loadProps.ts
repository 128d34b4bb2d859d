import { weakMapMemoize } from 'reselect';
import { isPlaystation4 } from '../../../foundation/identity';
import { $realm } from '../../../foundation/realm/service';
import { SECTION_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import type { Cursor } from '../core/paging';
import { ContentActions } from './actions';
import type { ContentBucket, ContentItem, SectionLoadProps } from './model';
import { isBucketEPG, isContentEPG } from './predicates';
import { BucketType } from './vocabulary';

export const BUCKETS_PER_PAGE = isPlaystation4 ? 10 : 4;

let props: SectionLoadProps | undefined;

/**
 * Returns the default parameters for section requests. They are created at the first call, because the
 * settings of the service aren't available earlier.
 */
export function defaultSectionLoadProps(): SectionLoadProps {
  props ??= {
    resultPerPage: SECTION_CARDS_PER_ROW,
    bucketPerPage: BUCKETS_PER_PAGE,
    displayGeoblocked: $realm.dataRaw.geoBlockedContentDisplayMode,
  };
  return props;
}

/**
 * Returns an action that requests the next rows of a section.
 * @public For pages that use the default number of cards in each row.
 */
export const getNextPageAction = (section: string, lastSeen: Cursor) =>
  ContentActions.fetchContentNextPageRequest({
    section,
    sectionProps: { ...defaultSectionLoadProps(), lastSeen },
  });

type GuideRow = ContentBucket<ContentItem>;

export const isBucketEPGType = (bucket: GuideRow): boolean =>
  isBucketEPG(bucket) && bucket.type === BucketType.EPG && bucket.contentList.length > 0;

export const isBucketEPGChannel = (item: ContentItem): boolean =>
  isContentEPG(item) && Boolean(item.programmes?.length);

// Memoize the result, so that a channel doesn't render again when only its neighbours change.
const createChannelItem = weakMapMemoize(
  (item: ContentItem, bucketId: string, index: number, epgChannelsCount: number) => ({
    showHeader: index === 0,
    showFooter: index === epgChannelsCount - 1,
    epgChannelNumber: index + 1,
    epgChannelsCount,
    bucketId,
    ...item,
  }),
);

/** Returns the channels of a guide. Each channel contains its position in the guide. */
export const epgChannelTransform = ({ contentList, bucketId }: GuideRow) =>
  contentList.map((item, index) => createChannelItem(item, bucketId, index, contentList.length));
