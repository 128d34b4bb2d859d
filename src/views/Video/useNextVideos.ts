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
import { isBarred } from './access';
import { playVideoHandler, type VideoPlayerParams } from './playEntry';
import type { PlayerSession } from './usePlayerSession';

interface Video {
  id: Id;
  type: string;
}

/** The list may be older than the end of the viewer's plan. */
function isRefused({ id, type }: Video) {
  const video = ContentSelectors.getContent(getState(), id, getContentType(type));
  return video !== undefined && isBarred(video);
}

/** So often the next video is offered by itself, not counting tries without a network. */
const TRIES = 3;

const atBeginning = {
  /** In its last moments, or over. */
  isEnding: false,
  isOver: false,
  /** While another video is on its way. */
  destination: undefined as Video | undefined,
  failures: 0,
};

interface Options {
  /** Another video was asked for. */
  onMove(): void;
  /** It cannot be had, and the one before may be over. */
  onStay(isOver: boolean): void;
  /** The viewer may not watch it: its own page says why, and what opens it. */
  onRefusal(): void;
}

/** The videos that follow in a list, and the way there: one plays until the next one can begin. */
export function useNextVideos(
  { sessionId, playlistId, seasonId, seriesId, adConfig }: VideoPlayerParams,
  { video, followingVideos, hasAutoplay }: PlayerSession,
  { onMove, onStay, onRefusal }: Options,
) {
  const [isNextShown, setNextShown] = useState(false);
  const place = useRef(atBeginning);
  const note = (change: Partial<typeof atBeginning>) => {
    place.current = { ...place.current, ...change };
  };
  // Whoever has left hears no more of it.
  useEffect(
    () => () => {
      place.current = atBeginning;
    },
    [],
  );
  const track = useTrack();
  // Also an episode that the viewer found outside its season has one that follows.
  const isInList = Boolean(playlistId || seasonId || video?.episodeInformation);

  function stay(failure?: Failure) {
    const { isEnding, isOver } = place.current;
    const isCutOff = failure !== undefined && hasNoResponse(failure);
    const failures = place.current.failures + (isCutOff ? 0 : 1);
    note({ destination: undefined, failures });
    const isOffered = isEnding && failures < TRIES;
    setNextShown(isOffered);
    onStay(isOver && !isOffered);
    if (!isOffered) showFailure();
  }

  function playNextVideo(destination: Video) {
    note({ destination });
    setNextShown(false);
    onMove();
    const callback: WithCallback['callback'] = (isDone, failure) => {
      if (isDone || place.current.destination !== destination) return;
      if (isRefused(destination)) onRefusal();
      else stay(failure);
    };
    const { id: videoId, type: videoType } = destination;
    const request = { sessionId, videoId, videoType, callback };
    getStore()?.dispatch(VideoActions.updateVideoSessionRequest(request));
  }

  return {
    isNextShown,
    /** A video has begun. */
    settle() {
      place.current = atBeginning;
      setNextShown(false);
    },
    /** What a new session goes on with, in place of the request that was under way. */
    takeDestination() {
      const { destination, isOver } = place.current;
      const next = destination ?? (isOver ? followingVideos[0] : undefined);
      if (next) note({ destination: { id: next.id, type: next.type } });
      return next;
    },
    /** Answers whether another video takes the place of the one that has ended. */
    noteEnd() {
      note({ isOver: true });
      if (!hasAutoplay) setNextShown(false);
      return (isNextShown && hasAutoplay) || place.current.destination !== undefined;
    },
    activateNextOverlay() {
      note({ isEnding: true });
      setNextShown(followingVideos.length > 0 && !place.current.destination);
    },
    deactivateNextOverlay() {
      note({ isEnding: false });
      setNextShown(false);
    },
    /** Both the press and the end of the countdown ask for it. */
    startNextVideo() {
      const [next] = followingVideos;
      if (!next || place.current.destination) return;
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
