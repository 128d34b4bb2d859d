import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { VideoEvents } from '../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../foundation/analytics/removeProtectedData';
import { useAppStateListener } from '../../foundation/useAppStateListener';
import { ContentActions } from '../../lib/store/content/actions';
import type { Id } from '../../lib/store/content/model';
import { isVod } from '../../lib/store/content/playback';
import { getContentType } from '../../lib/store/content/predicates';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { getState, getStore } from '../../lib/store/core/holder';
import { VideoActions } from '../../lib/store/video/actions';
import { hasStreamInfo } from '../../lib/store/video/streams';
import { goBack } from '../../navigation/navigator';
import type { AppState } from '../../platform/appState';
import type { ResumeState } from '../../platform/player/contract';
import { isRestricted, isUnlockable, unlock } from './access';
import { canStartOver, isUpcoming, shouldShowInterstitial } from './liveRules';
import type { VideoPlayerParams } from './playEntry';
import type { PlaybackErrorMessage } from './player/playbackAlerts';
import { showPlaybackError } from './player/showPlaybackError';
import { useLiveFlag } from './useLiveFlag';
import { useNextVideos } from './useNextVideos';
import { usePersistentRequest } from './usePersistentRequest';
import type { PlayerSession } from './usePlayerSession';
import { needsRecording, useRecording } from './useRecording';

export type Playback = ReturnType<typeof usePlayback>;

/**
 * What the player's screen displays: the page before the video, the video itself, or the page after its
 * end. The stage is "undecided" until the data for this decision has been loaded.
 */
type Stage = 'undecided' | 'page' | 'video' | 'ended';

/**
 * Returns what the player's screen displays first: the video or a page. On some channels, this page
 * asks whether to start live or from the beginning. Returns "undecided" until the data of such a
 * channel has been loaded.
 */
function firstStage(params: VideoPlayerParams, { video }: PlayerSession): Stage {
  if (params.pastProgramme) return 'video';
  if (params.showVideoOverlay) return 'page';
  if (isVod(params.type) || !canStartOver()) return 'video';
  if (!video) return 'undecided';
  return shouldShowInterstitial(video) ? 'page' : 'video';
}

/**
 * Whether a video has no streams for a reason that its page explains: the event hasn't begun or has no
 * recording, or this viewer may not watch the video.
 */
function isUnplayable(
  { video, hasSession, isFetching }: PlayerSession,
  hasRecording: boolean | undefined,
) {
  if (!video || !hasSession || isFetching || hasStreamInfo(video)) return false;
  return isUpcoming(video) || isRestricted(video) || (needsRecording(video) && !hasRecording);
}

/** Whether the Redux store contains the title that the viewer opened. */
const hasItem = ({ id, type }: VideoPlayerParams) =>
  ContentSelectors.getContent(getState(), id, getContentType(type)) !== undefined;

/** Manages playback on the player's screen, for a video and for the next ones in its list. */
export function usePlayback(params: VideoPlayerParams, session: PlayerSession) {
  const { sessionId, id, type, playlistId, seasonId, adConfig } = params;
  const { video } = session;
  const isOnDemand = isVod(type);
  const [stage, setStage] = useState(() => firstStage(params, session));
  if (stage === 'undecided' && video) setStage(firstStage(params, session));
  const recording = useRecording(video, stage === 'page');
  const { hasRecording } = recording;
  if (stage === 'video' && isUnplayable(session, hasRecording)) setStage('page');
  /** Whether the page is still displayed while the started video loads. */
  const [isPageLeaving, setPageLeaving] = useState(false);
  /**
   * Whether the video still has to appear. False as soon as its first frame or an error message is
   * visible.
   */
  const [isWaiting, setWaiting] = useState(true);
  /**
   * Whether the player has reported, before the first frame, that it can't load the stream at the
   * moment.
   */
  const [isInterrupted, setInterrupted] = useState(false);
  /**
   * Whether to start at the saved position or, on a channel, at the beginning of the current programme.
   */
  const [seek, setSeek] = useState(isOnDemand);
  const [resumeState] = useState<ResumeState>(() => ({}));
  /** Whether playback was stopped because the service rejected a heartbeat. */
  const isRejected = useRef(false);
  /** Whether the viewer has waited on the page for the event that is starting now. */
  const [isAwaited, setAwaited] = useState(false);
  const { hasFailed, isComing, sendRequest, cancelRequest } = usePersistentRequest(isAwaited);
  const track = useTrack();
  /** Id of the video whose start was last reported to analytics. Reset when the viewer starts a video. */
  const reportedVideo = useRef<Id>(undefined);
  const { reset, handleEnd, takeNextVideo, hideNext, ...next } = useNextVideos(params, session, {
    onRequest: () => setSeek(true),
    onFailure(isOver) {
      setWaiting(false);
      if (isOver) setStage('ended');
    },
    onRestricted() {
      setWaiting(true);
      createVideoSession();
    },
  });

  const createVideoSession = () => {
    setInterrupted(false);
    // Prefer the video that is playing to the one that the viewer opened: the player may have continued
    // with the next episode.
    const current = session.hasSession && video?.id !== undefined ? video : { id, type };
    const nextVideo = takeNextVideo() ?? current;
    sendRequest((callback) =>
      VideoActions.createVideoSessionRequest({
        ...{ sessionId, playlistId, seasonId, callback },
        videoId: nextVideo.id ?? id,
        videoType: nextVideo.type ?? type,
      }),
    );
  };
  /** Whether the data for the page has been loaded since the page was opened. */
  const [isPageUpdated, setPageUpdated] = useState(false);
  const fetchItem = () => {
    const request = { id, type, force: true };
    const callback = (isLoaded: boolean) => isLoaded && setPageUpdated(true);
    // If the Redux store already contains the title, update it with a single request. Otherwise, retry
    // until the title has been loaded or the service responds that it doesn't exist.
    if (video)
      getStore()?.dispatch(ContentActions.fetchContentByIdRequest({ ...request, callback }));
    else
      sendRequest((callback) =>
        ContentActions.fetchContentByIdRequest({
          ...request,
          callback(isLoaded, failure) {
            if (isLoaded) setPageUpdated(true);
            // A card that isn't a video, such as a watchlist, may have the id of a film. The service then
            // sends that film, so treat the requested title as missing.
            if (isLoaded && !hasItem(params)) callback?.(false, { status: 404 });
            else callback?.(isLoaded, failure);
          },
        }),
      );
  };
  // Keep the playback session after the video has ended: the page after the end displays its data.
  const isVideoRequested = stage === 'video' || stage === 'ended';
  const load = () => {
    if (isVideoRequested) createVideoSession();
    else fetchItem();
  };
  const loadNow = useEffectEvent(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the page and the video load different data
  useEffect(() => {
    loadNow();
    return cancelRequest;
  }, [isVideoRequested, cancelRequest]);

  // When the client returns from the background, load the data again: the URLs of the streams may have
  // expired.
  const handleAppState = useEffectEvent((state: AppState, previous: AppState) => {
    if (state === 'background') cancelRequest();
    if (state !== 'active' || previous !== 'background' || isRejected.current) return;
    if (stage === 'video') {
      setWaiting(true);
      hideNext();
    }
    if (stage !== 'ended') loadNow();
  });
  useAppStateListener(useCallback((...change) => handleAppState(...change), []));

  // Whether the viewer has started the video, but can't watch it after all, for example because the
  // plan has ended.
  const hasStartFailed = stage === 'page' && isPageLeaving;
  const openPlans = useEffectEvent(() => {
    setPageLeaving(false);
    if (video && isUnlockable(video)) unlock(video, adConfig);
  });
  useEffect(() => {
    if (hasStartFailed) openPlans();
  }, [hasStartFailed]);

  const start = (shouldSeek: boolean, isAwaited = false) => {
    if (stage === 'video') return;
    if (video && isRestricted(video)) return unlock(video, adConfig);
    reset();
    reportedVideo.current = undefined;
    // Request the streams again: their URLs may have expired since the video began.
    if (stage === 'ended') createVideoSession();
    resumeState.position = undefined;
    setSeek(shouldSeek);
    setWaiting(true);
    setAwaited(isAwaited);
    setPageLeaving(true);
    setStage('video');
  };
  const isBeginning = useLiveFlag(video, {
    isAwaited: stage === 'page' && video !== undefined && isUpcoming(video),
    isOutdated: stage === 'page' && !isPageUpdated,
    onUpdate: () => setPageUpdated(true),
    onStart() {
      // If the player already displays the event, request its new streams. The current ones keep
      // playing until the new ones are loaded. If streams are being requested already, they are the new
      // ones: the event was on air before, and only its data in the Redux store was outdated.
      if (stage === 'video' && !session.isFetching)
        getStore()?.dispatch(VideoActions.reloadVideoSessionRequest({ sessionId }));
      else if (stage === 'page' && video && !isRestricted(video)) start(false, true);
    },
  });

  const showVideo = () => {
    setInterrupted(false);
    setWaiting(false);
    setAwaited(false);
    setPageLeaving(false);
  };

  return {
    ...next,
    ...{ isVideoRequested, isWaiting, isInterrupted },
    isBeginning: isBeginning || (stage === 'video' && isAwaited),
    ...{ seek, resumeState, hasRecording },
    /** Whether to show an error instead of the video or its page. */
    hasFailed: hasFailed || recording.hasFailed,
    tryAgain: recording.hasFailed ? recording.tryAgain : load,
    showVideoOverlay: stage === 'page' || stage === 'ended' || isPageLeaving,
    videoEnded: stage === 'ended',
    // Display the page of an awaited event again while its streams are missing.
    videoIsLoading: stage === 'video' && isPageLeaving && !isComing,
    /**
     * Starts a film at its beginning, and a channel live. If the video is locked, opens the plans or
     * the sign-in instead.
     */
    loadVideo: () => start(false),
    /** Starts a film at the saved position, and a channel at the beginning of its programme. */
    loadAndSeekVideo: () => start(true),
    /** Requests new streams after the current ones have failed. */
    reloadVideoSession() {
      setWaiting(true);
      sendRequest((callback) => VideoActions.reloadVideoSessionRequest({ sessionId, callback }));
    },
    onLoad() {
      reset();
      showVideo();
      const { title, id, type, accessLevel } = video ?? {};
      // Don't report the video again when the player has reloaded it, for example after an outage.
      if (id === reportedVideo.current) return;
      reportedVideo.current = id;
      track(VideoEvents.LOAD, removeProtectedData({ title, id, type, accessLevel }));
    },
    onFailure: showVideo,
    onInterruption() {
      if (!isWaiting) return;
      setPageLeaving(false);
      setInterrupted(true);
    },
    onRejection(message: PlaybackErrorMessage) {
      if (isRejected.current) return;
      isRejected.current = true;
      resumeState.isPaused = true;
      showPlaybackError(message, goBack);
    },
    deactivateNextOverlay() {
      next.deactivateNextOverlay();
      // The loading indicator covers a video that has ended while the next one is being loaded.
      setWaiting(false);
    },
    onEnd() {
      if (handleEnd()) setWaiting(!next.isNextShown);
      else if (isOnDemand) setStage('ended');
      else goBack();
    },
  };
}
