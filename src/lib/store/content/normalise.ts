import { sortBy, uniqBy } from '../core/lists';
import { convertISOToUnix } from '../core/times';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import type { BucketAnswer, PlaylistAnswer, SectionAnswer } from './actions';
import type {
  ContentBucket,
  ContentItem,
  ContentKey,
  ContentState,
  EpgProgramme,
  Id,
} from './model';
import { isContentEPG, isContentLive, isContentVod } from './predicates';
import type { ProgrammeRecord } from './programmes';
import {
  BucketType,
  ContentDownloadPermissions,
  ContentSection,
  EContentType,
  OriginalBucketType,
} from './vocabulary';

export const keyOf = ({ type, id }: { type: string; id: Id }): ContentKey => `${type}.${id}`;

export const liveKeyOf = (id: Id): ContentKey => keyOf({ type: EContentType.LIVE, id });

/** Converts a date to milliseconds since 1970. Dates in real-time messages may be numbers already. */
const timeOf = (date: string | number) =>
  typeof date === 'number' ? date : convertISOToUnix(date);

export const normalizeEPGProgrammes = (
  programmes: ProgrammeRecord[] | undefined | null,
): EpgProgramme[] =>
  (programmes ?? []).map((programme) => {
    const startDate = timeOf(programme.startDate);
    return {
      ...programme,
      id: programme.id ?? startDate,
      live: programme.live === 'LIVE',
      startDate,
      endDate: timeOf(programme.endDate),
    };
  });

function withLiveProgrammes(item: ContentItem): ContentItem {
  if (!item.programmingInfo) return item;
  const { currentProgramme, nextProgramme } = item.programmingInfo;
  const onAir = [currentProgramme, nextProgramme].filter(Boolean) as ProgrammeRecord[];
  const programmes = normalizeEPGProgrammes(onAir);
  const programmesLoadedFrom = programmes[0]?.startDate;
  return {
    ...item,
    programmingInfo: { ...item.programmingInfo, programmes, programmesLoadedFrom },
  };
}

const withDownload = (item: ContentItem): ContentItem => ({
  ...item,
  isDownloadable: item.contentDownload?.permission === ContentDownloadPermissions.ALLOWED,
});

/**
 * Converts a channel of the guide to the format of the store. Its id includes the category, because a
 * channel that is in several categories has an item in each of them.
 */
const toGuideChannel = (item: ContentItem): ContentItem => ({
  ...item,
  id: `${item.categoryId}.${item.channelId}`,
  eventId: item.liveEventId,
  title: item.title || item.name,
  programmes: normalizeEPGProgrammes(item.programmes as unknown as ProgrammeRecord[]),
});

function toStoredItem(item: ContentItem): ContentItem {
  if (isContentLive(item)) return withLiveProgrammes(item);
  if (isContentVod(item)) return withDownload(item);
  return isContentEPG(item) ? toGuideChannel(item) : item;
}

/** Removes invalid fields from an item of a response and converts it to the format of the store. */
export const normalizeContent = <Item extends ContentItem | undefined | null>(sent: Item): Item =>
  sent ? (toStoredItem(withoutInvalidFields(sent)) as Item) : sent;

export interface NormalizedList {
  /** The keys of the items, in the order of the response. */
  ids: ContentKey[];
  entities: Record<ContentKey, ContentItem>;
}

function toNormalizedList(items: ContentItem[]): NormalizedList {
  const records = items.map(toStoredItem);
  return {
    ids: records.map(keyOf),
    entities: Object.fromEntries(records.map((item) => [keyOf(item), item])),
  };
}

export const normalizeContentList = (items: ContentItem[] | undefined | null): NormalizedList =>
  toNormalizedList(withoutInvalidFields(items ?? []));

const { LIVE, VOD, VOD_PLAYLIST } = BucketType;
const bucketTypes: Partial<Record<string, BucketType>> = {
  [OriginalBucketType.PLAYLISTS]: VOD_PLAYLIST,
  [OriginalBucketType.LIVE]: LIVE,
  [OriginalBucketType.UPCOMING]: LIVE,
  [OriginalBucketType.VOD_FAVOURITES]: VOD,
  [OriginalBucketType.VOD_PLAYLIST]: VOD,
  [OriginalBucketType.VOD_RECOMMENDATIONS]: VOD,
  [OriginalBucketType.VOD_RESUME]: VOD,
  [OriginalBucketType.VOD_VIDEO]: VOD,
};

/**
 * Converts the service's name for the type of a row to the client's name. Several names become one:
 * rows of favourites and rows of recommendations are both "VOD".
 */
export const transformBucketType = (type: string): BucketType =>
  bucketTypes[type] ?? (type as BucketType);

export const bucketIdOf = ({ bucketId, exid, type, name }: BucketAnswer) =>
  String(bucketId || exid || `${type}.${name}`);

/**
 * Returns the rows of a response and their items, both in the format of the store. Items that are null
 * are skipped.
 */
export function normalizeData(answers: BucketAnswer[] | undefined | null) {
  const buckets = { allIds: [] as string[], byId: {} as Record<string, ContentBucket> };
  const contents = {
    allIds: [] as ContentKey[],
    byId: {} as Record<ContentKey, ContentItem>,
  };
  for (const answer of answers ?? []) {
    const bucketId = bucketIdOf(answer);
    const { ids, entities } = toNormalizedList((answer.contentList ?? []).filter(Boolean));
    contents.allIds.push(...ids);
    Object.assign(contents.byId, entities);
    buckets.allIds.push(bucketId);
    buckets.byId[bucketId] = {
      ...answer,
      exid: answer.exid as ContentBucket['exid'],
      bucketId,
      type: transformBucketType(answer.type),
      originalType: answer.type,
      contentList: [...new Set(ids)],
    };
  }
  return { buckets, contents };
}

/**
 * Merges new programmes with stored ones and sorts them by start time. Of programmes with the same id,
 * only the one that starts first is kept. If `fresh` is empty, the stored programmes are dropped as
 * well.
 */
export const mergeProgrammingInfo = (
  fresh: EpgProgramme[] | undefined,
  held: EpgProgramme[] | undefined,
): EpgProgramme[] =>
  fresh?.length ? uniqBy(sortBy([...fresh, ...(held ?? [])], 'startDate'), 'id') : [];

/**
 * Adds the programmes of a response to the channels of a guide, and returns these channels by their
 * key. Programmes that are already stored aren't replaced.
 */
export function normalizeEPGProgrammeResponse(
  { buckets, contents }: Pick<ContentState, 'buckets' | 'contents'>,
  channels: Record<string, ProgrammeRecord[] | undefined> | undefined,
  bucketId: string,
): Record<ContentKey, ContentItem> {
  const updated: Record<ContentKey, ContentItem> = {};
  for (const key of buckets[bucketId]?.contentList ?? []) {
    const channel = contents.get(key);
    if (!channel) continue;
    const fresh = normalizeEPGProgrammes(channels?.[String(channel.channelId)]);
    const programmes = uniqBy([...(channel.programmes ?? []), ...fresh], 'id');
    updated[key] = fresh[0] ? { ...channel, programmes: sortBy(programmes, 'startDate') } : channel;
  }
  return updated;
}

/**
 * Returns a list with one row, which contains the items of the favourites, the history or a playlist.
 * The responses for these sections contain no rows.
 */
const createOnlyRow = (section: string, bucketId: string, rest: Partial<BucketAnswer>) => [
  {
    bucketId,
    exid: null,
    name: section,
    section,
    type: OriginalBucketType.VOD_VIDEO as string,
    ...rest,
  },
];

export const transformFavouritesToBuckets = ({ content, paging }: SectionAnswer): BucketAnswer[] =>
  createOnlyRow(ContentSection.FAVOURITE, 'VOD.favourite', { contentList: content, paging });

export const transformHistoryToBuckets = ({ vods, paging }: SectionAnswer): BucketAnswer[] =>
  createOnlyRow(ContentSection.HISTORY, 'VOD.history', { contentList: vods, paging });

const noPaging = { lastSeen: null, moreDataAvailable: false };

export function transformPlaylistInfoToBuckets(playlist: PlaylistAnswer): BucketAnswer[] {
  const { coverUrl, description, id, metaFields, smallCoverUrl, socialSharingDetail } = playlist;
  const { tags, title, vods, paging } = playlist;
  const about = { coverUrl, description, id, metaFields, smallCoverUrl, socialSharingDetail };
  return createOnlyRow(ContentSection.PLAYLIST, `PLAYLIST.${id}`, {
    ...about,
    ...{ tags, title },
    name: title,
    type: OriginalBucketType.VOD_PLAYLIST,
    contentList: vods ?? [],
    paging: vods ? paging : noPaging,
  });
}
