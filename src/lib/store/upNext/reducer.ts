import type { ContentKey, Id } from '../content/model';
import { normalizeContentList } from '../content/normalise';
import { on, reducerOf } from '../core/reducers';
import { VideoActions } from '../video/actions';
import { UpNextActions } from './actions';

/** What stands around the video that a session plays. */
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

const withEntry = (state: UpNextState, sessionId: Id | undefined, change: Partial<UpNextEntry>) =>
  sessionId === undefined
    ? state
    : { ...state, [sessionId]: { ...initialSingleState, ...state[sessionId], ...change } };

const keysOf = (items: Parameters<typeof normalizeContentList>[0]) =>
  normalizeContentList(items).ids;

/** The videos before and after the current one, by playback session. */
export const upNextReducer = reducerOf<UpNextState>(
  {},
  on(UpNextActions.fetchRequest, (state, { sessionId, playlistId, videoId }) =>
    withEntry(state, sessionId, { playlistId, videoId, isFetching: true, error: false }),
  ),
  on(UpNextActions.fetchSuccess, (state, { sessionId, precedingVods, followingVods }) =>
    withEntry(state, sessionId, {
      precedingIds: keysOf(precedingVods),
      followingIds: keysOf(followingVods),
      isFetching: false,
    }),
  ),
  on(UpNextActions.fetchFailure, (state, { sessionId }) =>
    withEntry(state, sessionId, { isFetching: false, error: true }),
  ),
  on(VideoActions.endVideoSession, (state, { sessionId }) => {
    const { [sessionId]: _, ...others } = state;
    return others;
  }),
  on(UpNextActions.empty, () => ({})),
);
