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
import { isServerUp, watchServer } from '../../../platform/player/serverWatch';
import { findSubtitlesFor } from '../../../platform/player/tracks';
import type { Player } from '../../../webPlayer/engine/core/Player';
import type { PlayerAudioTrack, PlayerTextTrack } from '../../../webPlayer/engine/core/types';
import { TavikVideoPlayerService } from '../../../webPlayer/engine/service/TavikVideoPlayerService';
import type { PlayerViewProps } from '../player/PlayerView';
import { ContentTypes } from '../source/PlayerSource';
import { playerConfiguration } from './playerConfiguration';
import { watchVideo } from './watchVideo';

export type WebPlayer = ReturnType<typeof createWebPlayer>;

/**
 * Plays what the properties of its view name. Each source has a player of its own, since its languages
 * are settled before it begins; `show` is given each of them.
 */
export function createWebPlayer(show: (player: Player) => void) {
  const service = new TavikVideoPlayerService(playerConfiguration(isServerDown));
  let props: PlayerViewProps | undefined;
  let resumeState: ResumeState = {};
  let video: ReturnType<typeof watchVideo> | undefined;
  /** The client wants it to stand still, whatever it plays. */
  let isPausedByClient = false;
  const interruptions = createListeners<void>();

  const serverWatch = watchServer({
    getAddresses: () => props?.source,
    onChange() {
      interruptions.notify();
      if (serverWatch.isMessageDue()) props?.onInterruption?.();
    },
    reload: () => video?.reload(),
    giveUp: () => video?.fail(),
  });

  async function isServerDown() {
    return serverWatch.isDown() || (props !== undefined && !(await isServerUp(props.source.uri)));
  }

  async function load(source: NativeVideoSource) {
    video = undefined;
    await service.configure(applyChosenLanguages(source, resumeState));
    // The view may be gone, or have another source by now.
    if (props?.source.uri === source.uri && service.player) show(service.player);
  }

  function seekTo(position: number) {
    if (!video?.isReady()) resumeState.position = position;
    service.player?.seekTo(position);
  }

  function setPaused(isPaused: boolean) {
    isPausedByClient = isPaused;
    if (isPaused) service.player?.pause();
    // A refusal is told as an event.
    else service.player?.play().catch(noop);
  }

  const removeAppStateListener = onAppStateChange((state) => {
    if (state === 'background' && !props?.playInBackground) setPaused(true);
  });

  return {
    /** To be told of the properties at each drawing. */
    setProps(next: PlayerViewProps) {
      const previousSource = props?.source;
      const { source, resumeState: nextResumeState = resumeState } = next;
      const isNewSource =
        previousSource?.uri !== source.uri || !isEqual(previousSource.drm, source.drm);
      props = next;
      // The place of the last video is noted before another one needs the keeper.
      if (isNewSource) {
        video?.end();
        serverWatch.stop(source.id === previousSource?.id);
      }
      resumeState = nextResumeState;
      updateResumeState(source, resumeState);
      if (isNewSource) load(source);
      // They move on with the programme.
      const { customData } = service.player?.getMediaInfo() ?? {};
      if (customData) customData.seekableRangeLimits = getSeekLimits(source, resumeState);
    },

    /** Once the controls follow the player: some of its events come once. */
    async start(player: Player) {
      if (!props || player !== service.player) return;
      const { source, stream } = props;
      const { muxData } = source.config;
      const { start, end, stopAtEnd } = getSeekLimits(source, resumeState);
      const { position: initialPosition } = resumeState;
      const newVideo = watchVideo(player, {
        view: () => props ?? ({} as PlayerViewProps),
        keeper: resumeState,
        isHeld: () => isPausedByClient,
        onFirstPicture: () => service.loadBifs(source.thumbnailsPreview),
        server: serverWatch,
      });
      video = newVideo;
      await service.initializeVideoPlayer({
        [stream.contentType === ContentTypes.DASH ? 'dash' : 'hls']: stream,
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
      // The wish may have come meanwhile.
      if (resumeState.position !== initialPosition && typeof resumeState.position === 'number') {
        player.seekTo(resumeState.position);
      }
      if (isPausedByClient || resumeState.isPaused) player.pause();
    },

    setPaused,
    seekTo,
    /** Counts only where there is no place yet. */
    resumeAt(position: number) {
      if (resumeState.position === undefined) seekTo(position);
    },

    /** Whether the viewer has to be told why there is no picture. */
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
    /** Without a track, no subtitles. */
    chooseSubtitles(track?: PlayerTextTrack) {
      service.player?.setCurrentTextTrack(track);
      rememberSubtitles(track?.lang ?? '', resumeState, props?.source);
    },

    close() {
      props = undefined;
      video?.end();
      serverWatch.stop();
      removeAppStateListener();
      service.player?.destroy();
    },
  };
}
