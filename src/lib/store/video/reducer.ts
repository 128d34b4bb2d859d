import type { Id } from '../content/model';
import { on, reducerOf } from '../core/reducers';
import { VideoActions } from './actions';
import type { SessionVideo, VideoSession } from './model';

export interface VideoState {
  sessions: Record<string, VideoSession | undefined>;
  currentVideo?: SessionVideo & { seekPosition?: number };
  audioTrackLanguage?: string;
  subtitleTrackLanguage?: string;
}

export const videoInitialState: VideoState = { sessions: {} };

const getStoredSession = ({ sessions }: VideoState, id: Id): Partial<VideoSession> =>
  sessions[id] ?? {};

const withSession = (state: VideoState, sessionId: Id, session: VideoSession): VideoState => ({
  ...state,
  sessions: { ...state.sessions, [sessionId]: session },
});

const fail = (state: VideoState, { sessionId, error }: { sessionId: Id; error: unknown }) =>
  withSession(state, sessionId, { ...state.sessions[sessionId], isFetching: false, error });

/** Stores the playback sessions. Each time the viewer opens the player, a new session begins. */
export const videoReducer = reducerOf<VideoState>(
  videoInitialState,
  on(VideoActions.emptyVideoState, () => videoInitialState),
  on(VideoActions.createVideoSessionRequest, (state, request) => {
    const { sessionId, seasonId, playlistId, videoId, videoType } = request;
    const { adConfig, requestSourceEventType } = request;
    const identifier = { sessionId, seasonId, playlistId, videoId, videoType };
    const session = { adConfig, identifier, isFetching: true, requestSourceEventType };
    return withSession(state, sessionId, session);
  }),
  on(VideoActions.createVideoSessionSuccess, (state, content) => {
    const { sessionId, seasonId, playlistId, ...session } = content;
    const { id: videoId, type: videoType } = session.video;
    const identifier = { sessionId, seasonId, playlistId, videoId, videoType };
    return withSession(state, sessionId, { ...session, identifier, isFetching: false });
  }),
  on(VideoActions.createVideoSessionFailure, fail),
  on(VideoActions.updateVideoSessionSuccess, (state, session) => {
    const held = state.sessions[session.sessionId];
    return withSession(state, session.sessionId, { isFetching: false, ...held, ...session });
  }),
  on(VideoActions.reloadVideoSessionRequest, (state, { sessionId }) => {
    const { video: _, error: __, ...session } = getStoredSession(state, sessionId);
    return withSession(state, sessionId, { ...session, isFetching: true });
  }),
  on(VideoActions.reloadVideoSessionSuccess, (state, { sessionId, video, streamInfo }) => {
    const { error: _, ...session } = getStoredSession(state, sessionId);
    return withSession(state, sessionId, {
      ...session,
      isFetching: false,
      // Keep the old streams if the request was only for the video's details.
      streamInfo: streamInfo ?? session.streamInfo,
      video,
    });
  }),
  on(VideoActions.reloadVideoSessionFailure, fail),
  on(VideoActions.endVideoSession, ({ sessions, ...state }, { sessionId }) => {
    const { [sessionId]: _, ...others } = sessions;
    return { ...state, sessions: others };
  }),

  on(VideoActions.setCurrentVideo, (state, currentVideo) => ({ ...state, currentVideo })),
  on(VideoActions.resetCurrentVideo, ({ currentVideo: _, ...state }) => state),
  on(VideoActions.seekTo, (state, seekPosition) =>
    state.currentVideo
      ? { ...state, currentVideo: { ...state.currentVideo, seekPosition } }
      : state,
  ),
  on(VideoActions.setAudioTrackLanguage, (state, { audioTrackLanguage }) => ({
    ...state,
    audioTrackLanguage,
  })),
  on(VideoActions.setSubtitleTrackLanguage, (state, { subtitleTrackLanguage }) => ({
    ...state,
    subtitleTrackLanguage,
  })),
);
