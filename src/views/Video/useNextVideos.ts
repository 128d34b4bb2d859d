import { useRef, useState } from 'react';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { VideoEvents } from '../../foundation/analytics/analyticsEvents';
import type { Id } from '../../lib/store/content/model';
import { isVod } from '../../lib/store/content/playback';
import { getStore } from '../../lib/store/core/holder';
import { UpNextActions } from '../../lib/store/upNext/actions';
import { VideoActions } from '../../lib/store/video/actions';
import { playVideoHandler, type VideoPlayerParams } from './playEntry';
import type { PlayerSession } from './usePlayerSession';

interface Options {
  /** Another video was asked for. */
  onMove(): void;
  /** It cannot be had now, and the one before may be over. */
  onStay(isOver: boolean): void;
}

/** The videos that follow in a list, and the way there: one plays until the next one can begin. */
export function useNextVideos(
  { sessionId, playlistId, seasonId, seriesId, adConfig }: VideoPlayerParams,
  { video, followingVideos }: PlayerSession,
  { onMove, onStay }: Options,
) {
  const [isNextShown, setNextShown] = useState(false);
  /** While the next video is on its way. */
  const move = useRef<{ isOver: boolean }>(undefined);
  const track = useTrack();
  // Also an episode that the viewer found outside its season has one that follows.
  const isInList = Boolean(playlistId || seasonId || video?.episodeInformation);

  function playNextVideo(videoId: Id, videoType: string) {
    const own = { isOver: false };
    const callback = (isDone: boolean) => {
      if (isDone || move.current !== own) return;
      move.current = undefined;
      // Offered again, also over the last picture.
      setNextShown(isNextShown);
      onStay(own.isOver && !isNextShown);
    };
    move.current = own;
    setNextShown(false);
    onMove();
    const request = { sessionId, videoId, videoType, callback };
    getStore()?.dispatch(VideoActions.updateVideoSessionRequest(request));
  }

  return {
    isNextShown,
    /** A video has begun, or begins anew. */
    settle() {
      move.current = undefined;
      setNextShown(false);
    },
    /** Whether another video is on its way when this one ends. */
    noteEnd() {
      if (move.current) move.current.isOver = true;
      return move.current !== undefined;
    },
    activateNextOverlay: () => setNextShown(followingVideos.length > 0),
    deactivateNextOverlay: () => setNextShown(false),
    /** Both the press and the end of the countdown ask for it. */
    startNextVideo() {
      const [next] = followingVideos;
      if (!next || move.current) return;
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
