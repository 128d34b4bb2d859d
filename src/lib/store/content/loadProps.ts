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

/** What is asked for with a section page. Made on first use, when the realm's settings are there. */
export function defaultSectionLoadProps(): SectionLoadProps {
  props ??= {
    resultPerPage: SECTION_CARDS_PER_ROW,
    bucketPerPage: BUCKETS_PER_PAGE,
    displayGeoblocked: $realm.dataRaw.geoBlockedContentDisplayMode,
  };
  return props;
}

/** @public For pages whose rows are as long as those of the first page. */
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

// The same for the same channel, so that a change of its neighbours does not draw it anew.
const channelRow = weakMapMemoize(
  (item: ContentItem, bucketId: string, index: number, epgChannelsCount: number) => ({
    showHeader: index === 0,
    showFooter: index === epgChannelsCount - 1,
    epgChannelNumber: index + 1,
    epgChannelsCount,
    bucketId,
    ...item,
  }),
);

/** The channels of a guide row, each knowing its place in it. */
export const epgChannelTransform = ({ contentList, bucketId }: GuideRow) =>
  contentList.map((item, index) => channelRow(item, bucketId, index, contentList.length));
