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
  /** Emptied on purpose, and not filled since. */
  emptied: boolean;
  error: boolean;
  ids: number[];
  data: Record<string, EpgChannelRecord | undefined>;
  channelMetadata: { canFetchMore: boolean; lastSeen?: Cursor };
  /** The time that is held; the length is that of the last answer alone. */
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

function replace(state: EpgState, answer: GuideAnswer): EpgState {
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

function mergeChannel(held: EpgChannelRecord | undefined, channel: EpgChannelRecord) {
  const programmes = [...(held?.programmes ?? []), ...channel.programmes];
  return {
    ...held,
    ...channel,
    programmes: sortBy(uniqBy(programmes, getProgrammeId), 'startDate'),
  };
}

/** More channels or a longer time: what is held stays, and each programme stands once. */
function extend(state: EpgState, answer: GuideAnswer): EpgState {
  const { ids, data, from, to, length } = EPGTransformers.normalizeData(answer);
  const held = state.programmeMetadata;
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
    programmeMetadata: {
      from: held.from ? Math.min(held.from, from) : from,
      to: held.to ? Math.max(held.to, to) : to,
      length,
    },
  };
}

/** The guide of the service's own channels. */
export const epgReducer = reducerOf<EpgState>(
  initialState,
  on(EPGActions.reload, () => ({ ...initialState, emptied: true })),
  on(EPGActions.fetchRequest, (state) => ({ ...state, isFetching: true, error: false })),
  on(EPGActions.fetchSuccess, replace),
  on(EPGActions.fetchFailure, (state) => ({ ...state, isFetching: false, error: true })),
  on(EPGActions.fetchNextChannels, (state) => ({ ...state, isFetchingNextChannels: true })),
  on(EPGActions.fetchNextChannelSuccess, (state, answer) => {
    const { moreDataAvailable, lastSeen } = answer.pagingResponse;
    const channelMetadata = { canFetchMore: moreDataAvailable, lastSeen };
    return { ...extend(state, answer), channelMetadata };
  }),
  on(EPGActions.fetchNextProgrammes, (state) => ({ ...state, isFetchingNextProgrammes: true })),
  on(EPGActions.fetchNextProgrammeSuccess, extend),
);
