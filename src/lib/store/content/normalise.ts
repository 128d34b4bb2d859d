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

/** For messages that name a live event by its id alone. */
export const liveKeyOf = (id: Id): ContentKey => keyOf({ type: EContentType.LIVE, id });

/** A real-time message may bring a programme whose times are numbers already. */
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

/** The same channel stands in several categories of the guide, each time as an item of its own. */
const asGuideChannel = (item: ContentItem): ContentItem => ({
  ...item,
  id: `${item.categoryId}.${item.channelId}`,
  eventId: item.liveEventId,
  programmes: normalizeEPGProgrammes(item.programmes as unknown as ProgrammeRecord[]),
});

/** A record without nulls as the store keeps it. */
function asKept(item: ContentItem): ContentItem {
  if (isContentLive(item)) return withLiveProgrammes(item);
  if (isContentVod(item)) return withDownload(item);
  return isContentEPG(item) ? asGuideChannel(item) : item;
}

/** One record of an answer as the store keeps it. */
export const normalizeContent = <Item extends ContentItem | undefined | null>(sent: Item): Item =>
  sent ? (asKept(withoutInvalidFields(sent)) as Item) : sent;

export interface NormalizedList {
  /** In the order of the answer. */
  ids: ContentKey[];
  entities: Record<ContentKey, ContentItem>;
}

function listOf(items: ContentItem[]): NormalizedList {
  const records = items.map(asKept);
  return {
    ids: records.map(keyOf),
    entities: Object.fromEntries(records.map((item) => [keyOf(item), item])),
  };
}

export const normalizeContentList = (items: ContentItem[] | undefined | null): NormalizedList =>
  listOf(withoutInvalidFields(items ?? []));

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

/** What the client calls a row of the service; most are called the same. */
export const transformBucketType = (type: string): BucketType =>
  bucketTypes[type] ?? (type as BucketType);

export const bucketIdOf = ({ bucketId, exid, type, name }: BucketAnswer) =>
  String(bucketId || exid || `${type}.${name}`);

/** The rows of an answer. A title that came as null costs its own place alone. */
export function normalizeData(answers: BucketAnswer[] | undefined | null) {
  const buckets = { allIds: [] as string[], byId: {} as Record<string, ContentBucket> };
  const contents = {
    allIds: [] as ContentKey[],
    byId: {} as Record<ContentKey, ContentItem>,
  };
  for (const answer of answers ?? []) {
    const bucketId = bucketIdOf(answer);
    const { ids, entities } = listOf((answer.contentList ?? []).filter(Boolean));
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

/** The programmes of these two lists by their time; a new one replaces the held one of its id. */
export const mergeProgrammingInfo = (
  fresh: EpgProgramme[] | undefined,
  held: EpgProgramme[] | undefined,
): EpgProgramme[] =>
  fresh?.length ? uniqBy(sortBy([...fresh, ...(held ?? [])], 'startDate'), 'id') : [];

/** The channels of a guide row with more programmes; what a channel holds already stays. */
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

/** The pages of the account and of a playlist come without rows: each is one row of its own. */
const ownBucket = (section: string, bucketId: string, rest: Partial<BucketAnswer>) => [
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
  ownBucket(ContentSection.FAVOURITE, 'VOD.favourite', { contentList: content, paging });

export const transformHistoryToBuckets = ({ vods, paging }: SectionAnswer): BucketAnswer[] =>
  ownBucket(ContentSection.HISTORY, 'VOD.history', { contentList: vods, paging });

const noPaging = { lastSeen: null, moreDataAvailable: false };

export function transformPlaylistInfoToBuckets(playlist: PlaylistAnswer): BucketAnswer[] {
  const { coverUrl, description, id, metaFields, smallCoverUrl, socialSharingDetail } = playlist;
  const { tags, title, vods, paging } = playlist;
  const about = { coverUrl, description, id, metaFields, smallCoverUrl, socialSharingDetail };
  return ownBucket(ContentSection.PLAYLIST, `PLAYLIST.${id}`, {
    ...about,
    ...{ tags, title },
    name: title,
    type: OriginalBucketType.VOD_PLAYLIST,
    contentList: vods ?? [],
    paging: vods ? paging : noPaging,
  });
}
