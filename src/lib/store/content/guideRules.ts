import { isEqual } from '../../../foundation/values';
import { union } from '../core/lists';
import { rulesFor } from '../core/reducers';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import { type ChannelProgrammes, ContentActions, type GuideAnswer } from './actions';
import { withBucket, withContents, withItem } from './changes';
import type {
  ContentItem,
  ContentKey,
  ContentState,
  EpgProgramme,
  FavouriteFlags,
  GuidePart,
  Id,
  MissingPart,
} from './model';
import {
  liveKeyOf,
  mergeProgrammingInfo,
  normalizeData,
  normalizeEPGProgrammeResponse,
  normalizeEPGProgrammes,
} from './normalise';
import { isContentEPG, isContentLive } from './predicates';
import {
  getProgrammeFromMessage,
  type MessageProgramme,
  type ProgrammeRecord,
  removeOldProgrammes,
} from './programmes';

/** Adds programmes to the channel of a live event. An empty list removes the stored programmes. */
function updateProgrammingInfo(
  state: ContentState,
  { contentId, programmes }: { contentId: Id; programmes?: ProgrammeRecord[] },
): ContentState {
  const key = liveKeyOf(contentId);
  const programmingInfo = state.contents.get(key)?.programmingInfo;
  if (!programmingInfo || !programmes) return state;
  const merged = mergeProgrammingInfo(
    normalizeEPGProgrammes(programmes),
    programmingInfo.programmes,
  );
  return withItem(state, key, {
    programmingInfo: {
      ...programmingInfo,
      programmes: merged,
      programmesLoadedFrom: merged[0]?.startDate,
    },
  });
}

function localised(programme: MessageProgramme | undefined, locale: string) {
  if (!programme) return undefined;
  const [normalised] = normalizeEPGProgrammes([getProgrammeFromMessage(programme, locale)]);
  return normalised;
}

const isOver = (programme: EpgProgramme | undefined) =>
  programme !== undefined && programme.endDate <= Date.now();

/**
 * Returns a map from channel ids to the keys of the channels in the guide. A channel that is in several
 * categories has several keys, of which the first one is used.
 */
function channelKeysOf({ contents }: ContentState): Map<number, ContentKey> {
  const keys = new Map<number, ContentKey>();
  for (const [key, { channelId }] of contents) {
    if (channelId !== undefined && !keys.has(channelId)) keys.set(channelId, key);
  }
  return keys;
}

/**
 * Updates the current and the next programme of live events after a real-time message. The next
 * programme is also added to the event's channel in the guide.
 */
function updateLiveProgrammes(
  state: ContentState,
  {
    programmingInfo,
    preferredLocale,
  }: { programmingInfo?: ChannelProgrammes[]; preferredLocale?: string },
): ContentState {
  const channelKeys = channelKeysOf(state);
  const updated: Record<string, ContentItem> = {};
  for (const entry of programmingInfo ?? []) {
    const key = liveKeyOf(entry.liveEventId);
    const event = state.contents.get(key);
    const channelId = event?.programmingInfo?.channelId;
    if (!event || !channelId) continue;

    const { language = '', region = '' } = entry.defaultLocale ?? {};
    const locale = preferredLocale || `${language}_${region}`;
    const currentProgramme = localised(entry.currentProgramme, locale);
    const nextProgramme = localised(entry.nextProgramme, locale);
    // Skip messages whose programmes are all over. They may arrive hours late, for example after
    // standby.
    if (isOver(nextProgramme ?? currentProgramme)) continue;
    const onAir = isOver(currentProgramme)
      ? { currentProgramme: nextProgramme, nextProgramme: undefined }
      : { currentProgramme, nextProgramme };
    updated[key] = { ...event, programmingInfo: { ...event.programmingInfo, ...onAir } };

    const channelKey = channelKeys.get(channelId);
    const channel = channelKey && state.contents.get(channelKey);
    if (!channel || !nextProgramme) continue;
    const programmes = mergeProgrammingInfo(
      [nextProgramme],
      removeOldProgrammes(channel.programmes),
    );
    updated[channelKey] = { ...channel, programmes };
  }
  return withContents(state, updated);
}

/**
 * Adds channels to the favourites or removes them. This changes both their items in the guide and the
 * live events of these channels.
 */
function favouriteChannels(
  state: ContentState,
  { channelIds, shouldFavourite }: { channelIds: number[]; shouldFavourite: boolean },
): ContentState {
  const isNamed = (channelId: number | undefined) =>
    channelId !== undefined && channelIds.includes(channelId);
  let next = state;
  const mark = (key: ContentKey, flags: FavouriteFlags) => {
    next = withItem(next, key, flags);
  };
  for (const [key, item] of state.contents) {
    if (isContentEPG(item) && isNamed(item.channelId)) mark(key, { favourite: shouldFavourite });
    if (isContentLive(item) && isNamed(item.programmingInfo?.channelId)) {
      mark(key, { favouriteChannel: shouldFavourite });
    }
  }
  return next;
}

/**
 * Adds programmes to the channels of a guide. Also removes programmes that ended more than a day ago,
 * unless the request was for an earlier time.
 */
function withProgrammes(
  state: ContentState,
  { bucketId, channels, part }: GuideAnswer,
): ContentState {
  const updated = normalizeEPGProgrammeResponse(state, withoutInvalidFields(channels), bucketId);
  const recent = Object.entries(updated).map(([key, channel]) => {
    const programmes = removeOldProgrammes(channel.programmes, part?.from);
    return [key, { ...channel, programmes }];
  });
  return withContents(state, Object.fromEntries(recent));
}

/**
 * Applies `change` to the list of guide parts whose programmes are missing. The guide counts as loading
 * while one of these parts is being requested.
 */
function withMissing(
  state: ContentState,
  bucketId: string,
  change: (missing: MissingPart[]) => MissingPart[],
): ContentState {
  const bucket = state.buckets[bucketId];
  // Ignore the change if the guide was removed from the store meanwhile.
  if (!bucket) return state;
  const missing = change(bucket.missing ?? []);
  const isFetchingNext = missing.some(({ isFetching }) => isFetching);
  return withBucket(state, bucketId, { missing, isFetchingNext });
}

const without = (missing: MissingPart[], part: GuidePart | undefined) =>
  missing.filter((one) => !isEqual(one.part, part));

const on = rulesFor<ContentState>();

/** Reducer rules for the channels and programmes of the guide. */
export const guideRules = [
  on(ContentActions.fetchEPGByChannelIdSuccess, (state, answer) => {
    const { buckets, contents } = normalizeData([withoutInvalidFields(answer)]);
    const [fresh] = Object.values(buckets.byId);
    const bucketId = String(answer.exid);
    const contentList = union(state.buckets[bucketId]?.contentList ?? [], fresh?.contentList ?? []);
    return withBucket(withContents(state, contents.byId), bucketId, {
      isFetchingNext: false,
      contentList,
    });
  }),
  on(ContentActions.fetchEPGNextProgrammesRequest, (state, { bucketId }) =>
    withBucket(state, bucketId, { isFetchingNext: true }),
  ),
  on(ContentActions.fetchEPGPartRequest, (state, part) =>
    withMissing(state, part.bucketId, (missing) => {
      const hasFailed = missing.some((one) => one.hasFailed && isEqual(one.part, part));
      return [...without(missing, part), { part, isFetching: true, hasFailed }];
    }),
  ),
  on(ContentActions.fetchEPGPartFailure, (state, part) =>
    withMissing(state, part.bucketId, (missing) => [
      ...without(missing, part),
      { part, isFetching: false, hasFailed: true },
    ]),
  ),
  on(ContentActions.fetchEPGNextProgrammesSuccess, (state, answer) =>
    withMissing(withProgrammes(state, answer), answer.bucketId, (missing) =>
      without(missing, answer.part),
    ),
  ),
  on(ContentActions.favouriteEPGChannelSuccess, favouriteChannels),
  on(ContentActions.updateProgrammingInfo, updateProgrammingInfo),
  on(ContentActions.updateLocalisedLiveProgramme, updateLiveProgrammes),
  on(ContentActions.updateLiveProgramme, (state, { id, programme }) => {
    const key = liveKeyOf(id);
    const programmingInfo = { ...state.contents.get(key)?.programmingInfo, ...programme };
    return withItem(state, key, { programmingInfo });
  }),
];
