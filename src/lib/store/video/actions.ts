import type { Id } from '../content/model';
import { creators, type WithCallback } from '../core/actions';
import type { SessionVideo, VideoSessionContent, VideoSessionRequest } from './model';

interface Failed {
  sessionId: Id;
  error: unknown;
}

const action = creators('Video');
export const VideoActions = {
  createVideoSessionRequest: action<VideoSessionRequest>('CREATE_VIDEO_SESSION_REQUEST'),
  createVideoSessionSuccess: action<VideoSessionContent>('CREATE_VIDEO_SESSION_SUCCESS'),
  createVideoSessionFailure: action<Failed>('CREATE_VIDEO_SESSION_FAILURE'),
  updateVideoSessionRequest: action<VideoSessionRequest>('UPDATE_VIDEO_SESSION_REQUEST'),
  updateVideoSessionSuccess: action<VideoSessionContent>('UPDATE_VIDEO_SESSION_SUCCESS'),
  /** Cancels a pending `updateVideoSessionRequest`: the session keeps its current video. */
  cancelVideoSessionUpdate: action<{ sessionId: Id }>('CANCEL_VIDEO_SESSION_UPDATE'),
  reloadVideoSessionRequest: action<
    WithCallback & { sessionId: Id; shouldUpdateSource?: boolean; includePlaybackDetails?: string }
  >('RELOAD_VIDEO_SESSION_REQUEST'),
  reloadVideoSessionSuccess: action<
    Pick<VideoSessionContent, 'sessionId' | 'video' | 'streamInfo' | 'annotations'>
  >('RELOAD_VIDEO_SESSION_SUCCESS'),
  reloadVideoSessionFailure: action<Failed>('RELOAD_VIDEO_SESSION_FAILURE'),
  /** Removes a playback session from the store after the viewer has left the player. */
  endVideoSession: action<{ sessionId: Id }>('END_VIDEO_SESSION'),
  emptyVideoState: action('EMPTY_VIDEO_STATE'),
  /**
   * Dispatched after the viewer has left a film and its saved position was requested. If the response
   * was older, requests the position again until it is up to date, and then reloads the rows of films
   * that the viewer has begun.
   */
  pollPosition: action<{ id: Id }>('POLL_POSITION'),
  setCurrentVideo: action<SessionVideo>('SET_CURRENT_VIDEO'),
  resetCurrentVideo: action('RESET_CURRENT_VIDEO'),
  setAudioTrackLanguage: action<{ audioTrackLanguage?: string }>('SET_AUDIO_TRACK_LANGUAGE'),
  setSubtitleTrackLanguage: action<{ subtitleTrackLanguage?: string }>(
    'SET_SUBTITLE_TRACK_LANGUAGE',
  ),
  seekTo: action<number>('SEEK_TO'),
};
