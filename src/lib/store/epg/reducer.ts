import { getProgrammeId } from '../content/programmes';
import { sortBy, union, uniqBy } from '../core/lists';
import type { Cursor } from '../core/paging';
import { on, reducerOf } from '../core/reducers';
import { EPGActions, type GuideAnswer } from './actions';
import { EPGTransformers, type EpgChannelRecord } from './transformers';

export interface EpgState {
  isFetching: boolean;
  isFetchingNextProgrammes: boolean;
  isFetchingNextChannels: boolean;
  /**
   * Whether the action `reload` has cleared the guide and no programmes have been stored since. If so,
   * a screen has to request them again.
   */
  emptied: boolean;
  error: boolean;
  ids: number[];
  data: Record<string, EpgChannelRecord | undefined>;
  channelMetadata: { canFetchMore: boolean; lastSeen?: Cursor };
  /**
   * `from` and `to` are the start and the end of the loaded programmes, in milliseconds since 1970.
   * `length` is the duration of the period in the latest response, in milliseconds.
   */
  programmeMetadata: { from?: number; to?: number; length?: number };
}

const initialState: EpgState = {
  isFetching: false,
  isFetchingNextProgrammes: false,
  isFetchingNextChannels: false,
  emptied: false,
  error: false,
  ids: [],
  data: {},
  channelMetadata: { canFetchMore: false },
  programmeMetadata: {},
};

const settled = { isFetching: false, emptied: false, error: false };

function storeResponse(state: EpgState, answer: GuideAnswer): EpgState {
  const { ids, data, canFetchMore, lastSeen, from, to, length } =
    EPGTransformers.normalizeData(answer);
  return {
    ...state,
    ...settled,
    ids,
    data,
    channelMetadata: { canFetchMore, lastSeen },
    programmeMetadata: { from, to, length },
  };
}

function mergeChannel(stored: EpgChannelRecord | undefined, channel: EpgChannelRecord) {
  const programmes = [...(stored?.programmes ?? []), ...channel.programmes];
  return {
    ...stored,
    ...channel,
    programmes: sortBy(uniqBy(programmes, getProgrammeId), 'startDate'),
  };
}

/**
 * Adds the channels and programmes of a response to those that are already loaded, without duplicates.
 */
function mergeResponse(state: EpgState, answer: GuideAnswer): EpgState {
  const { ids, data, from, to, length } = EPGTransformers.normalizeData(answer);
  const previousPeriod = state.programmeMetadata;
  const hasPeriod = from !== undefined && to !== undefined;
  const merged = Object.entries(data).map(([id, channel]) => [
    id,
    mergeChannel(state.data[id], channel),
  ]);
  return {
    ...state,
    ...settled,
    isFetchingNextChannels: false,
    isFetchingNextProgrammes: false,
    ids: union(state.ids, ids),
    data: { ...state.data, ...Object.fromEntries(merged) },
    programmeMetadata: hasPeriod
      ? {
          from: previousPeriod.from ? Math.min(previousPeriod.from, from) : from,
          to: previousPeriod.to ? Math.max(previousPeriod.to, to) : to,
          length,
        }
      : previousPeriod,
  };
}

/** Stores the guide of the service's own channels. Schedules of other events are in `externalEPG`. */
export const epgReducer = reducerOf<EpgState>(
  initialState,
  on(EPGActions.reload, () => ({ ...initialState, emptied: true })),
  on(EPGActions.fetchRequest, (state) => ({ ...state, isFetching: true, error: false })),
  on(EPGActions.fetchSuccess, storeResponse),
  on(EPGActions.fetchFailure, (state) => ({ ...state, isFetching: false, error: true })),
  on(EPGActions.fetchNextChannels, (state) => ({ ...state, isFetchingNextChannels: true })),
  on(EPGActions.fetchNextChannelSuccess, (state, answer) => {
    const { moreDataAvailable = false, lastSeen } = answer.pagingResponse ?? {};
    const channelMetadata = { canFetchMore: moreDataAvailable, lastSeen };
    return { ...mergeResponse(state, answer), channelMetadata };
  }),
  on(EPGActions.fetchNextProgrammes, (state) => ({ ...state, isFetchingNextProgrammes: true })),
  on(EPGActions.fetchNextProgrammeSuccess, mergeResponse),
);
