import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { VideoEvents } from '../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../foundation/analytics/removeProtectedData';
import { useAppStateListener } from '../../foundation/useAppStateListener';
import { ContentActions } from '../../lib/store/content/actions';
import { isVod } from '../../lib/store/content/playback';
import { getStore } from '../../lib/store/core/holder';
import { VideoActions } from '../../lib/store/video/actions';
import { goBack } from '../../navigation/navigator';
import type { AppState } from '../../platform/appState';
import type { PlaceKeeper } from '../../platform/player/contract';
import { isBarred, isUnlockable, unlock } from './access';
import { canStartOver, isAwaited, shouldShowInterstitial } from './liveRules';
import type { VideoPlayerParams } from './playEntry';
import type { PlaybackErrorMessage } from './player/playbackAlerts';
import { showPlaybackError } from './player/showPlaybackError';
import { useLiveFlag } from './useLiveFlag';
import { useNextVideos } from './useNextVideos';
import { usePersistentRequest } from './usePersistentRequest';
import type { PlayerSession } from './usePlayerSession';
import { needsRecording, useRecording } from './useRecording';

export type Playback = ReturnType<typeof usePlayback>;

/** What the screen shows: the page before the video, the video, or the page after its end. */
type Stage = 'undecided' | 'page' | 'video' | 'ended';

/**
 * Returns what the screen shows first. On some channels, the viewer chooses where to start. Only the item of a channel
 * says so: until it is loaded, the stage is undecided.
 */
function firstStage(params: VideoPlayerParams, { video }: PlayerSession): Stage {
  if (params.pastProgramme) return 'video';
  if (params.showVideoOverlay) return 'page';
  if (isVod(params.type) || !canStartOver()) return 'video';
  if (!video) return 'undecided';
  return shouldShowInterstitial(video) ? 'page' : 'video';
}

/**
 * Whether a video has no streams for a reason that its page explains: the event hasn't begun or has no recording, or
 * this viewer may not watch the video.
 */
function hasNothingToPlay(
  { video, hasSession, isFetching }: PlayerSession,
  hasRecording: boolean | undefined,
) {
  if (!video || !hasSession || isFetching || video.hls || video.dash) return false;
  return isAwaited(video) || isBarred(video) || (needsRecording(video) && !hasRecording);
}

/** Manages playback on the player's screen, for a video and those that follow it in its list. */
export function usePlayback(params: VideoPlayerParams, session: PlayerSession) {
  const { sessionId, id, type, playlistId, seasonId, adConfig } = params;
  const { video } = session;
  const isOnDemand = isVod(type);
  const [stage, setStage] = useState(() => firstStage(params, session));
  if (stage === 'undecided' && video) setStage(firstStage(params, session));
  const recording = useRecording(video, stage === 'page');
  const { hasRecording } = recording;
  if (stage === 'video' && hasNothingToPlay(session, hasRecording)) setStage('page');
  /** Whether the video was started and its page only stays until the first picture. */
  const [isPageLeaving, setPageLeaving] = useState(false);
  /** Whether neither the first picture nor an error is visible yet. */
  const [isWaiting, setWaiting] = useState(true);
  /** Whether the viewer was told, before the first picture, that the stream doesn't come. */
  const [isInterrupted, setInterrupted] = useState(false);
  /** Whether to start at the saved position, or at the beginning of a programme that is on air. */
  const [seek, setSeek] = useState(isOnDemand);
  const [placeKeeper] = useState<PlaceKeeper>(() => ({}));
  /** Whether the service doesn't allow the viewer to watch any longer. */
  const isRefused = useRef(false);
  const { hasFailed, ask, stopAsking } = usePersistentRequest();
  const track = useTrack();
  const { settle, noteEnd, takeDestination, ...next } = useNextVideos(params, session, {
    onMove: () => setSeek(true),
    onStay(isOver) {
      setWaiting(false);
      if (isOver) setStage('ended');
    },
    onRefusal() {
      setWaiting(true);
      createVideoSession();
    },
  });

  const createVideoSession = () => {
    setInterrupted(false);
    // The player may have moved on to another video, or be about to.
    const current = session.hasSession && video?.id !== undefined ? video : { id, type };
    const played = takeDestination() ?? current;
    ask((callback) =>
      VideoActions.createVideoSessionRequest({
        ...{ sessionId, playlistId, seasonId, callback },
        videoId: played.id ?? id,
        videoType: played.type ?? type,
      }),
    );
  };
  const fetchItem = () => {
    const request = { id, type, force: true };
    // Without the item there is no page to show. With it, the cached one may stay.
    if (video) getStore()?.dispatch(ContentActions.fetchContentByIdRequest(request));
    else ask((callback) => ContentActions.fetchContentByIdRequest({ ...request, callback }));
  };
  // The page after the end shows the video of the same session.
  const isAskedFor = stage === 'video' || stage === 'ended';
  const load = () => {
    if (isAskedFor) createVideoSession();
    else fetchItem();
  };
  const prepare = useEffectEvent(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the page needs other things than the video
  useEffect(() => {
    prepare();
    return stopAsking;
  }, [isAskedFor, stopAsking]);

  // The player was closed in the background, and the addresses of the streams may have expired.
  const followAppState = useEffectEvent((state: AppState, previous: AppState) => {
    if (state === 'background') stopAsking();
    if (state !== 'active' || previous !== 'background' || isRefused.current) return;
    if (stage === 'video') {
      setWaiting(true);
      next.deactivateNextOverlay();
    }
    if (stage !== 'ended') prepare();
  });
  useAppStateListener(useCallback((...change) => followAppState(...change), []));

  // The viewer's plan ended after the page was loaded. Show the plans, or the page if no plan includes the video.
  const isPressedInVain = stage === 'page' && isPageLeaving;
  const leadToPlans = useEffectEvent(() => {
    setPageLeaving(false);
    if (video && isUnlockable(video)) unlock(video, adConfig);
  });
  useEffect(() => {
    if (isPressedInVain) leadToPlans();
  }, [isPressedInVain]);

  const begin = (shouldSeek: boolean) => {
    if (stage === 'video') return;
    if (video && isBarred(video)) return unlock(video, adConfig);
    settle();
    // The addresses of the streams may have expired since the video began.
    if (stage === 'ended') createVideoSession();
    placeKeeper.place = undefined;
    setSeek(shouldSeek);
    setWaiting(true);
    setPageLeaving(true);
    setStage('video');
  };
  useLiveFlag(video, {
    isAwaited: stage === 'page' && video !== undefined && isAwaited(video),
    onBegin() {
      // The current streams keep playing until there are new ones.
      if (stage === 'video')
        getStore()?.dispatch(VideoActions.reloadVideoSessionRequest({ sessionId }));
      else if (stage === 'page' && video && !isBarred(video)) begin(false);
    },
  });

  const showVideo = () => {
    setInterrupted(false);
    setWaiting(false);
    setPageLeaving(false);
  };

  return {
    ...next,
    ...{ isAskedFor, isWaiting, isInterrupted, seek, placeKeeper, hasRecording },
    /** Whether to show an error in place of the video and of its page. */
    hasFailed: hasFailed || recording.hasFailed,
    tryAgain: recording.hasFailed ? recording.tryAgain : load,
    showVideoOverlay: stage === 'page' || stage === 'ended' || isPageLeaving,
    videoEnded: stage === 'ended',
    videoIsLoading: stage === 'video' && isPageLeaving,
    /** Starts a film at its beginning, and a channel live. */
    loadVideo: () => begin(false),
    /** Starts a film at the saved position, and a channel at the beginning of its programme. */
    loadAndSeekVideo: () => begin(true),
    /** Requests new streams after the current ones have failed. */
    reloadVideoSession() {
      setWaiting(true);
      ask((callback) => VideoActions.reloadVideoSessionRequest({ sessionId, callback }));
    },
    onLoad() {
      settle();
      showVideo();
      const { title, id, type, accessLevel } = video ?? {};
      track(VideoEvents.LOAD, removeProtectedData({ title, id, type, accessLevel }));
    },
    onFailure: showVideo,
    onInterruption() {
      if (!isWaiting) return;
      setPageLeaving(false);
      setInterrupted(true);
    },
    onRefusal(message: PlaybackErrorMessage) {
      if (isRefused.current) return;
      isRefused.current = true;
      placeKeeper.isPaused = true;
      showPlaybackError(message, goBack);
    },
    onEnd() {
      if (noteEnd()) setWaiting(!next.isNextShown);
      else if (isOnDemand) setStage('ended');
      else goBack();
    },
  };
}
