import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { VideoEvents } from '../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../foundation/analytics/removeProtectedData';
import { useAppStateListener } from '../../foundation/useAppStateListener';
import type { Id } from '../../lib/store/content/model';
import { isVod } from '../../lib/store/content/playback';
import { getStore } from '../../lib/store/core/holder';
import { UpNextActions } from '../../lib/store/upNext/actions';
import { VideoActions } from '../../lib/store/video/actions';
import { goBack } from '../../navigation/navigator';
import type { AppState } from '../../platform/appState';
import { playVideoHandler, type VideoPlayerParams } from './playEntry';
import type { PlayerSession } from './usePlayerSession';

export type Playback = ReturnType<typeof usePlayback>;

/** One visit of the player: a video, and those that follow it in its list. */
export function usePlayback(params: VideoPlayerParams, session: PlayerSession) {
  const { sessionId, id, type, playlistId, seasonId, seriesId, adConfig } = params;
  const { video, followingVideos } = session;
  const isOnDemand = isVod(type);
  /** Until there is a picture, or no hope of one. */
  const [isWaiting, setWaiting] = useState(true);
  const [hasEnded, setEnded] = useState(false);
  const [isNextShown, setNextShown] = useState(false);
  /** Goes on where the viewer left it. */
  const [seek, setSeek] = useState(isOnDemand);
  /** On the way to the next video; the one before plays until that is there. */
  const isMovingOn = useRef(false);
  const track = useTrack();

  const createVideoSession = useEffectEvent(() => {
    getStore()?.dispatch(
      VideoActions.createVideoSessionRequest({
        ...{ sessionId, playlistId, seasonId },
        videoId: id,
        videoType: type,
      }),
    );
  });
  useEffect(() => createVideoSession(), []);

  // The set took the player away, and the addresses of the streams may be too old by now.
  const followAppState = useEffectEvent((state: AppState, previous: AppState) => {
    if (state !== 'active' || previous !== 'background' || hasEnded) return;
    setWaiting(true);
    setNextShown(false);
    setSeek(isOnDemand);
    createVideoSession();
  });
  useAppStateListener(useCallback((...change) => followAppState(...change), []));

  const playNextVideo = (videoId: Id, videoType: string) => {
    isMovingOn.current = true;
    setNextShown(false);
    setSeek(true);
    getStore()?.dispatch(VideoActions.updateVideoSessionRequest({ sessionId, videoId, videoType }));
  };

  // Also an episode that the viewer found outside its season has one that follows.
  const isInList = Boolean(playlistId || seasonId || video?.episodeInformation);
  return {
    ...{ isWaiting, hasEnded, isNextShown, seek },
    onLoad() {
      isMovingOn.current = false;
      setWaiting(false);
      const { title, id, type, accessLevel } = video ?? {};
      track(VideoEvents.LOAD, removeProtectedData({ title, id, type, accessLevel }));
    },
    onFailure: () => setWaiting(false),
    onEnd() {
      if (isMovingOn.current || isNextShown) return;
      if (isOnDemand) setEnded(true);
      else goBack();
    },
    /** The platform may have better streams by now. */
    reloadVideoSession() {
      setWaiting(true);
      getStore()?.dispatch(VideoActions.reloadVideoSessionRequest({ sessionId }));
    },
    restart() {
      setSeek(false);
      setWaiting(true);
      setEnded(false);
    },
    activateNextOverlay: () => setNextShown(followingVideos.length > 0),
    deactivateNextOverlay: () => setNextShown(false),
    /** Both the press and the end of the countdown ask for it. */
    startNextVideo() {
      const [next] = followingVideos;
      if (!next || isMovingOn.current) return;
      track(VideoEvents.PLAYLIST_NEXT);
      playNextVideo(next.id, next.type);
    },
    onRelatedVideoPress(related: { id: Id; type: string }) {
      if (isVod(related.type) && isInList) playNextVideo(related.id, related.type);
      else playVideoHandler({ adConfig, content: { ...related, playlistId, seasonId, seriesId } });
    },
    fetchUpNext(videoId: Id) {
      if (isInList) {
        getStore()?.dispatch(UpNextActions.fetchRequest({ playlistId, videoId, sessionId }));
      }
    },
  };
}
