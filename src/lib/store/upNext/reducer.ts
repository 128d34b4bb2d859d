import type { ContentKey, Id } from '../content/model';
import { normalizeContentList } from '../content/normalise';
import { on, reducerOf } from '../core/reducers';
import { VideoActions } from '../video/actions';
import { UpNextActions } from './actions';

/** The videos before and after the one that a playback session plays. */
export interface UpNextEntry {
  precedingIds: ContentKey[];
  followingIds: ContentKey[];
  isFetching: boolean;
  error: boolean;
  playlistId?: Id;
  videoId?: Id;
}

export type UpNextState = Record<string, UpNextEntry | undefined>;

export const initialSingleState: UpNextEntry = {
  precedingIds: [],
  followingIds: [],
  isFetching: true,
  error: false,
};

const updateEntry = (
  state: UpNextState,
  sessionId: Id | undefined,
  change: Partial<UpNextEntry>,
) =>
  sessionId === undefined
    ? state
    : { ...state, [sessionId]: { ...initialSingleState, ...state[sessionId], ...change } };

const getKeys = (items: Parameters<typeof normalizeContentList>[0]) =>
  normalizeContentList(items).ids;

/** Stores the videos before and after the current one for each playback session. */
export const upNextReducer = reducerOf<UpNextState>(
  {},
  on(UpNextActions.fetchRequest, (state, { sessionId, playlistId, videoId }) =>
    updateEntry(state, sessionId, { playlistId, videoId, isFetching: true, error: false }),
  ),
  on(UpNextActions.fetchSuccess, (state, { sessionId, precedingVods, followingVods }) =>
    updateEntry(state, sessionId, {
      precedingIds: getKeys(precedingVods),
      followingIds: getKeys(followingVods),
      isFetching: false,
    }),
  ),
  on(UpNextActions.fetchFailure, (state, { sessionId }) =>
    updateEntry(state, sessionId, { isFetching: false, error: true }),
  ),
  on(VideoActions.endVideoSession, (state, { sessionId }) => {
    const { [sessionId]: _, ...others } = state;
    return others;
  }),
  on(UpNextActions.empty, () => ({})),
);
