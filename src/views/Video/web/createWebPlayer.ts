import { isEqual, noop } from '../../../foundation/values';
import { onAppStateChange } from '../../../platform/appState';
import { createListeners } from '../../../platform/listeners';
import { applyChosenLanguages, rememberSubtitles } from '../../../platform/player/chosenLanguages';
import type { NativeVideoSource, ResumeState } from '../../../platform/player/contract';
import {
  getSeekLimits,
  getStartPosition,
  updateResumeState,
} from '../../../platform/player/resumeState';
import { watchServer } from '../../../platform/player/serverWatch';
import { findSubtitlesFor } from '../../../platform/player/tracks';
import { createVideoAnalytics } from '../../../platform/player/videoAnalytics';
import type { Player } from '../../../webPlayer/engine/core/Player';
import type { PlayerAudioTrack, PlayerTextTrack } from '../../../webPlayer/engine/core/types';
import { TavikVideoPlayerService } from '../../../webPlayer/engine/service/TavikVideoPlayerService';
import type { PlayerViewProps } from '../player/PlayerView';
import { ContentTypes, type PlayerSource } from '../source/PlayerSource';
import { followVideo } from './followVideo';
import { createPlayerConfiguration } from './playerConfiguration';

export type WebPlayer = ReturnType<typeof createWebPlayer>;

/**
 * Makes the player select the same stream when it loads the video again. It then requests all streams
 * from the service, and would prefer the first HLS stream, although the client plays another one
 * because that stream has failed.
 */
function keepStream(player: Player, { contentType, index }: PlayerSource) {
  const { source } = player.getMediaInfo() ?? {};
  if (!source || !('customData' in source)) return;
  const enableHls = contentType === ContentTypes.HLS;
  Object.assign(source.customData ?? {}, { enableHls, streamIndex: index });
}

/**
 * Creates the web player behind `PlayerView`. `show` is called with a new `Player` for each source and
 * renders its controls.
 */
export function createWebPlayer(show: (player: Player) => void) {
  let props: PlayerViewProps | undefined;
  let resumeState: ResumeState = {};
  let video: ReturnType<typeof followVideo> | undefined;
  /**
   * Whether the client has paused the player, for example in the background. If so, a new source starts
   * paused.
   */
  let isPausedByClient = false;
  const interruptions = createListeners<void>();
  const analytics = createVideoAnalytics();

  const serverWatch = watchServer({
    getAddresses: () => props?.source,
    onChange() {
      interruptions.notify();
      if (serverWatch.isMessageDue()) props?.onInterruption?.();
    },
    reload: () => video?.reload(),
    giveUp: () => video?.fail(),
  });

  const service = new TavikVideoPlayerService(
    createPlayerConfiguration({
      isConnectionLost: serverWatch.isServerDown,
      requestLimiter: serverWatch.requestLimiter,
    }),
  );

  async function load(source: NativeVideoSource) {
    video = undefined;
    // `configure` creates a new `Player`. Each source needs its own, because the languages have to be
    // configured before playback starts.
    await service.configure(applyChosenLanguages(source, resumeState));
    // Display the controls of the new player, unless the view has been removed or has another source by
    // now.
    if (props?.source.uri === source.uri && service.player) show(service.player);
  }

  function seekTo(position: number) {
    if (!video?.isReady()) resumeState.position = position;
    service.player?.seekTo(position);
  }

  function setPaused(isPaused: boolean) {
    isPausedByClient = isPaused;
    if (isPaused) service.player?.pause();
    // Ignore the rejection: the player also reports the failure as an event.
    else service.player?.play().catch(noop);
  }

  const removeAppStateListener = onAppStateChange((state) => {
    if (state === 'background' && !props?.playInBackground) setPaused(true);
  });

  return {
    /**
     * Applies the view's new properties. Call this function after each render, because the callbacks
     * may also have changed.
     */
    setProps(next: PlayerViewProps) {
      const previousSource = props?.source;
      const { source, resumeState: nextResumeState = resumeState } = next;
      const isNewSource =
        previousSource?.uri !== source.uri || !isEqual(previousSource.drm, source.drm);
      props = next;
      // Save the position of the previous video before the resume state is used for the next one.
      if (isNewSource) {
        video?.stop();
        analytics.setSource(source);
        serverWatch.reset(source.id === previousSource?.id);
      }
      resumeState = nextResumeState;
      updateResumeState(source, resumeState);
      if (isNewSource) load(source);
      // Update the limits for seeking, which change when the next programme begins.
      const { customData } = service.player?.getMediaInfo() ?? {};
      if (customData) customData.seekableRangeLimits = getSeekLimits(source, resumeState);
    },

    /**
     * Starts the video. Call this function after the controls have subscribed to the player: some
     * events are sent only once.
     */
    async start(player: Player) {
      if (!props || player !== service.player) return;
      const { source, stream } = props;
      const { muxData } = source.config;
      const { start, end, stopAtEnd } = getSeekLimits(source, resumeState);
      const { position: initialPosition } = resumeState;
      // Read this before the video is loaded: loading starts playback, which changes the resume state.
      const isPaused = isPausedByClient || resumeState.isPaused;
      const isDash = stream.contentType === ContentTypes.DASH;
      const newVideo = followVideo(player, {
        view: () => props ?? ({} as PlayerViewProps),
        resumeState,
        isPausedByClient: () => isPausedByClient,
        onFirstFrame: () => service.loadBifs(source.thumbnailsPreview),
        onResume: analytics.resume,
        onPlaying() {
          const data = player.getMediaInfo()?.customData?.mux?.data;
          const env_key = props?.source.config.muxData.envKey;
          analytics.measure(player.getHandlerElement(), { ...data, env_key });
        },
        serverWatch,
      });
      video = newVideo;
      await service.initializeVideoPlayer({
        [isDash ? 'dash' : 'hls']: stream,
        id: source.id,
        title: muxData.videoTitle ?? '',
        type: muxData.videoIsLive ? 'LIVE' : 'VOD',
        sourcesRequestedAt: Date.now(),
        listenerProps: newVideo.listenerProps,
        startFrom: getStartPosition(source, resumeState),
        startOfProgramme: start,
        endOfProgramme: end,
        stopAtEnd,
        correlationId: muxData.correlationId,
        realm: muxData.subPropertyId,
      });
      if (video !== newVideo) return;
      keepStream(player, stream);
      // Seek if the client has set another position while the video was being loaded.
      if (resumeState.position !== initialPosition && typeof resumeState.position === 'number') {
        player.seekTo(resumeState.position);
      }
      if (isPaused) player.pause();
    },

    setPaused,
    seekTo,
    /** Seeks to a position in seconds. Does nothing if `resumeState` already has a position. */
    resumeAt(position: number) {
      if (resumeState.position === undefined) seekTo(position);
    },

    /** Returns whether to display the message that the video can't be loaded at the moment. */
    isInterrupted: serverWatch.isMessageDue,
    onInterruptionChange: interruptions.add,

    chooseAudio(track: PlayerAudioTrack) {
      const { player } = service;
      if (!player) return;
      player.setCurrentAudioTrack(track);
      resumeState.audio = track.lang;
      const subtitles = player.getTextTracks().map((track) => ({ ...track, language: track.lang }));
      const matchingSubtitles = findSubtitlesFor(track.lang, subtitles, props?.source.tracksPolicy);
      if (!matchingSubtitles) return;
      player.setCurrentTextTrack(matchingSubtitles);
      resumeState.subtitles = matchingSubtitles.lang;
    },
    /** Selects subtitles. Without a track, turns them off. */
    chooseSubtitles(track?: PlayerTextTrack) {
      service.player?.setCurrentTextTrack(track);
      rememberSubtitles(track?.lang ?? '', resumeState, props?.source);
    },

    close() {
      props = undefined;
      video?.stop();
      serverWatch.close();
      removeAppStateListener();
      analytics.close();
      service.player?.destroy();
    },
  };
}
