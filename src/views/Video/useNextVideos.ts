import { useEffect, useRef, useState } from 'react';
import { showFailure } from '../../alerts/showFailure';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { VideoEvents } from '../../foundation/analytics/analyticsEvents';
import type { Id } from '../../lib/store/content/model';
import { isVod } from '../../lib/store/content/playback';
import { getContentType } from '../../lib/store/content/predicates';
import { ContentSelectors } from '../../lib/store/content/selectors';
import type { WithCallback } from '../../lib/store/core/actions';
import { type Failure, hasNoResponse } from '../../lib/store/core/failures';
import { getState, getStore } from '../../lib/store/core/holder';
import { UpNextActions } from '../../lib/store/upNext/actions';
import { VideoActions } from '../../lib/store/video/actions';
import { isRestricted } from './access';
import { playVideoHandler, type VideoPlayerParams } from './playEntry';
import type { PlayerSession } from './usePlayerSession';

interface Video {
  id: Id;
  type: string;
}

/**
 * Whether the viewer may no longer watch a video: the plan may have ended after the list of next videos
 * was loaded.
 */
function isNowRestricted({ id, type }: Video) {
  const video = ContentSelectors.getContent(getState(), id, getContentType(type));
  return video !== undefined && isRestricted(video);
}

/**
 * Number of failed requests after which the next video isn't offered again. Requests without a
 * response, for example while the device is offline, don't count.
 */
const MAX_FAILURES = 3;

const initialState = {
  /** Whether the player has reported that the video is about to end. */
  isEnding: false,
  isOver: false,
  /** The video that will replace the current one, while it is being requested. */
  requestedVideo: undefined as Video | undefined,
  failures: 0,
};

interface Options {
  onRequest(): void;
  /**
   * Called when the requested video can't be loaded. `isOver` is true if the current video has already
   * ended, so that there is nothing left to play.
   */
  onFailure(isOver: boolean): void;
  /** Called when the viewer isn't allowed to watch the requested video. */
  onRestricted(): void;
}

/**
 * Manages which video of a season or playlist plays next. The current video plays until the next one is
 * loaded.
 */
export function useNextVideos(
  { sessionId, playlistId, seasonId, seriesId, adConfig }: VideoPlayerParams,
  { video, followingVideos, hasAutoplay }: PlayerSession,
  { onRequest, onFailure, onRestricted }: Options,
) {
  const [isNextShown, setNextShown] = useState(false);
  const state = useRef(initialState);
  const update = (change: Partial<typeof initialState>) => {
    state.current = { ...state.current, ...change };
  };
  // Ignore the responses of pending requests after the player has been closed.
  useEffect(
    () => () => {
      state.current = initialState;
    },
    [],
  );
  const track = useTrack();
  // Whether the video belongs to a playlist or a season, as each episode does.
  const isInList = Boolean(playlistId || seasonId || video?.episodeInformation);

  function handleFailure(failure?: Failure) {
    const { isEnding, isOver } = state.current;
    const isUnanswered = failure !== undefined && hasNoResponse(failure);
    const failures = state.current.failures + (isUnanswered ? 0 : 1);
    update({ requestedVideo: undefined, failures });
    const isOffered = isEnding && failures < MAX_FAILURES;
    setNextShown(isOffered);
    onFailure(isOver && !isOffered);
    if (!isOffered) showFailure();
  }

  function playNextVideo(requestedVideo: Video) {
    update({ requestedVideo });
    setNextShown(false);
    onRequest();
    const callback: WithCallback['callback'] = (isSuccessful, failure) => {
      if (isSuccessful || state.current.requestedVideo !== requestedVideo) return;
      if (isNowRestricted(requestedVideo)) onRestricted();
      else handleFailure(failure);
    };
    const { id: videoId, type: videoType } = requestedVideo;
    const request = { sessionId, videoId, videoType, callback };
    getStore()?.dispatch(VideoActions.updateVideoSessionRequest(request));
  }

  return {
    isNextShown,
    /**
     * Hides the overlay with the next video, and forgets failed requests. Called when a video is
     * started.
     */
    reset() {
      state.current = initialState;
      setNextShown(false);
    },
    /**
     * Returns the video that a new playback session should load: the requested one or, if the current
     * video is over, the next one. Returns undefined to continue with the current video.
     */
    takeNextVideo() {
      const { requestedVideo, isOver } = state.current;
      const next = requestedVideo ?? (isOver ? followingVideos[0] : undefined);
      if (next) update({ requestedVideo: { id: next.id, type: next.type } });
      return next;
    },
    /** Called when the video has ended. Returns whether another video starts now. */
    handleEnd() {
      update({ isOver: true });
      if (!hasAutoplay) setNextShown(false);
      return (isNextShown && hasAutoplay) || state.current.requestedVideo !== undefined;
    },
    activateNextOverlay() {
      update({ isEnding: true });
      setNextShown(followingVideos.length > 0 && !state.current.requestedVideo);
    },
    /** Hides the overlay, but still plays the requested video or, after the end, the next one. */
    hideNext() {
      update({ isEnding: false });
      setNextShown(false);
    },
    /**
     * Called when the viewer has sought back from the end: the current video continues, and no other
     * one is loaded.
     */
    deactivateNextOverlay() {
      if (state.current.requestedVideo)
        getStore()?.dispatch(VideoActions.cancelVideoSessionUpdate({ sessionId }));
      update({ isEnding: false, isOver: false, requestedVideo: undefined });
      setNextShown(false);
    },
    /**
     * Requests the next video. Further calls are ignored until that video has been loaded or the
     * request has failed, because a press on the button and the end of its countdown both call this
     * function.
     */
    startNextVideo() {
      const [next] = followingVideos;
      if (!next || state.current.requestedVideo) return;
      track(VideoEvents.PLAYLIST_NEXT);
      playNextVideo(next);
    },
    onRelatedVideoPress(related: Video) {
      if (isVod(related.type) && isInList) playNextVideo(related);
      else playVideoHandler({ adConfig, content: { ...related, playlistId, seasonId, seriesId } });
    },
    fetchUpNext(videoId: Id) {
      if (isInList) {
        getStore()?.dispatch(UpNextActions.fetchRequest({ playlistId, videoId, sessionId }));
      }
    },
  };
}
