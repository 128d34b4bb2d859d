import { isEqual, noop } from '../../../foundation/values';
import { onAppStateChange } from '../../../platform/appState';
import { createListeners } from '../../../platform/listeners';
import { inChosenLanguages, keepSubtitles } from '../../../platform/player/chosenLanguages';
import type { NativeVideoSource, PlaceKeeper } from '../../../platform/player/contract';
import { keepPlaceOf, limitsFor, startOf } from '../../../platform/player/places';
import { isUp, watchServer } from '../../../platform/player/serverWatch';
import { subtitlesWith } from '../../../platform/player/tracks';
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
  const service = new TavikVideoPlayerService(playerConfiguration(isConnectionLost));
  let props: PlayerViewProps | undefined;
  let keeper: PlaceKeeper = {};
  let video: ReturnType<typeof watchVideo> | undefined;
  /** The client wants it to stand still, whatever it plays. */
  let isHeld = false;
  const interruptions = createListeners<void>();

  const server = watchServer({
    getAddresses: () => props?.source,
    onChange() {
      interruptions.notify();
      if (server.isMessageDue()) props?.onInterruption?.();
    },
    reload: () => video?.reload(),
    abandon: () => video?.fail(),
  });

  async function isConnectionLost() {
    return server.isDown() || (props !== undefined && !(await isUp(props.source.uri)));
  }

  async function load(source: NativeVideoSource) {
    video = undefined;
    await service.configure(inChosenLanguages(source, keeper));
    // The view may be gone, or have another source by now.
    if (props?.source.uri === source.uri && service.player) show(service.player);
  }

  function jump(position: number) {
    if (!video?.isReady()) keeper.place = position;
    service.player?.seekTo(position);
  }

  function hold(isWanted: boolean) {
    isHeld = isWanted;
    if (isWanted) service.player?.pause();
    // A refusal is told as an event.
    else service.player?.play().catch(noop);
  }

  const stopFollowing = onAppStateChange((state) => {
    if (state === 'background' && !props?.playInBackground) hold(true);
  });

  return {
    /** To be told of the properties at each drawing. */
    follow(next: PlayerViewProps) {
      const last = props?.source;
      const { source, placeKeeper = keeper } = next;
      const isNew = last?.uri !== source.uri || !isEqual(last.drm, source.drm);
      props = next;
      // The place of the last video is noted before another one needs the keeper.
      if (isNew) {
        video?.end();
        server.stop(source.id === last?.id);
      }
      keeper = placeKeeper;
      keepPlaceOf(source, keeper);
      if (isNew) load(source);
      // They move on with the programme.
      const { customData } = service.player?.getMediaInfo() ?? {};
      if (customData) customData.seekableRangeLimits = limitsFor(source, keeper);
    },

    /** Once the controls follow the player: some of its events come once. */
    async begin(player: Player) {
      if (!props || player !== service.player) return;
      const { source, stream } = props;
      const { muxData } = source.config;
      const { start, end, stopAtEnd } = limitsFor(source, keeper);
      const { place } = keeper;
      const own = watchVideo(player, {
        view: () => props ?? ({} as PlayerViewProps),
        keeper,
        isHeld: () => isHeld,
        onFirstPicture: () => service.loadBifs(source.thumbnailsPreview),
        server,
      });
      video = own;
      await service.initializeVideoPlayer({
        [stream.contentType === ContentTypes.DASH ? 'dash' : 'hls']: stream,
        id: source.id,
        title: muxData.videoTitle ?? '',
        type: muxData.videoIsLive ? 'LIVE' : 'VOD',
        sourcesRequestedAt: Date.now(),
        listenerProps: own.listenerProps,
        startFrom: startOf(source, keeper),
        startOfProgramme: start,
        endOfProgramme: end,
        stopAtEnd,
        correlationId: muxData.correlationId,
        realm: muxData.subPropertyId,
      });
      if (video !== own) return;
      // The wish may have come meanwhile.
      if (keeper.place !== place && typeof keeper.place === 'number') player.seekTo(keeper.place);
      if (isHeld || keeper.isPaused) player.pause();
    },

    hold,
    jump,
    /** Counts only where there is no place yet. */
    resumeAt(position: number) {
      if (keeper.place === undefined) jump(position);
    },

    /** Whether the viewer has to be told why there is no picture. */
    isInterrupted: server.isMessageDue,
    onInterruptionChange: interruptions.add,

    chooseAudio(track: PlayerAudioTrack) {
      const { player } = service;
      if (!player) return;
      player.setCurrentAudioTrack(track);
      keeper.audio = track.lang;
      const subtitles = player.getTextTracks().map((one) => ({ ...one, language: one.lang }));
      const suitable = subtitlesWith(track.lang, subtitles, props?.source.tracksPolicy);
      if (!suitable) return;
      player.setCurrentTextTrack(suitable);
      keeper.subtitles = suitable.lang;
    },
    /** Without a track, no subtitles. */
    chooseSubtitles(track?: PlayerTextTrack) {
      service.player?.setCurrentTextTrack(track);
      keepSubtitles(track?.lang ?? '', keeper, props?.source);
    },

    close() {
      props = undefined;
      video?.end();
      server.stop();
      stopFollowing();
      service.player?.destroy();
    },
  };
}
