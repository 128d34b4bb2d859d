import type { Id } from '../content/model';
import { ContentSelectors } from '../content/selectors';
import { selectorFactory, selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { UpNextSelectors } from '../upNext/selectors';
import { videoInitialState } from './reducer';
import { getRelatedVideos } from './relatedVideos';

const getVideoState = ({ video }: AppState) => video ?? videoInitialState;

/**
 * Returns a playback session with the latest data of its video, such as a changed favourite, and with
 * the videos before and after it.
 */
const getVideoSession = (state: AppState, sessionId: Id) => {
  const session = getVideoState(state).sessions[sessionId];
  if (!session?.identifier || String(session.identifier.sessionId) !== String(sessionId)) {
    return undefined;
  }
  const { videoId, videoType } = session.identifier;
  const item =
    videoId === undefined ? undefined : ContentSelectors.getContent(state, videoId, videoType);
  const upNext = UpNextSelectors.getUpNextDataFormatted(state, sessionId);
  return {
    ...session,
    upNext: upNext.length > 0 ? upNext : undefined,
    video: { ...item, ...session.streamInfo },
  };
};

export const getAudioTrackLanguage = (state: AppState) => getVideoState(state).audioTrackLanguage;
export const getSubtitleTrackLanguage = (state: AppState) =>
  getVideoState(state).subtitleTrackLanguage;

export const VideoSelectors = {
  getVideoState,
  getVideoSession,
  getRelatedVideos,
  getAudioTrackLanguage,
  getSubtitleTrackLanguage,
  makeGetVideoState: selectorFactory(getVideoState),
  makeGetVideoSession: selectorFactoryFor('video', 'upNext', 'content')(getVideoSession),
  makeGetRelatedVideos: selectorFactory(getRelatedVideos),
  makeGetAudioTrackLanguage: selectorFactory(getAudioTrackLanguage),
  makeGetSubtitleTrackLanguage: selectorFactory(getSubtitleTrackLanguage),
};
