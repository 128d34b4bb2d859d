import type { Cursor } from '../core/paging';
import { storeChange, storeEntry, withRecentEntries } from '../core/recentChanges';
import type { BucketAnswer, ChannelFavouriteChange, SectionAnswer } from './actions';
import type { ContentMap } from './ContentMap';
import type { ContentItem } from './model';
import { isContentEPG, isContentLive } from './predicates';
import { Endpoints, OriginalBucketType } from './vocabulary';

/**
 * Remembers that the viewer has added a title to the favourites or removed it. Returns a function that
 * forgets this choice.
 */
export function rememberFavourite(title: ContentItem, favourite: boolean) {
  const undo = [
    storeChange({ ...title, favourite: !favourite }, { favourite }),
    storeEntry('FAVOURITES', { ...title, favourite }, favourite),
  ];
  return () => undo.forEach((forget) => void forget());
}

/** Remembers the changed favourites of channels, for the guide and for the live events of these channels. */
export function rememberFavouriteChannels(
  contents: ContentMap,
  { channelIds, shouldFavourite }: ChannelFavouriteChange,
) {
  const isNamed = (channelId = Number.NaN) => channelIds.includes(channelId);
  for (const [, item] of contents) {
    if (isContentEPG(item) && isNamed(item.channelId)) {
      storeChange({ ...item, favourite: !shouldFavourite }, { favourite: shouldFavourite });
    } else if (isContentLive(item) && isNamed(item.programmingInfo?.channelId)) {
      const before = { ...item, favouriteChannel: !shouldFavourite };
      storeChange(before, { favouriteChannel: shouldFavourite });
    }
  }
}

/**
 * Applies the viewer's recent choices to all lists of favourites in a response, which may be older. `path`
 * and `lastSeen` are those of the request. New favourites are only added to the first page of a list.
 */
export function withRecentFavourites(
  answer: SectionAnswer | BucketAnswer,
  path: string,
  lastSeen?: Cursor,
): SectionAnswer | BucketAnswer {
  const update = (titles?: ContentItem[]) => {
    const address = `${path} ${lastSeen ?? ''}`;
    const { kept, added } = withRecentEntries('FAVOURITES', titles ?? [], { address });
    const all = lastSeen ? kept : [...added, ...kept];
    return titles || all.length > 0 ? all : titles;
  };
  const updateRow = (row: BucketAnswer) =>
    row?.type === OriginalBucketType.VOD_FAVOURITES
      ? { ...row, contentList: update(row.contentList) }
      : row;
  if ('type' in answer) return updateRow(answer);
  if (path === Endpoints.FAVOURITE) return { ...answer, content: update(answer.content) };
  return answer.buckets ? { ...answer, buckets: answer.buckets.map(updateRow) } : answer;
}
