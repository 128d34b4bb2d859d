import type { Listener } from '../../../foundation/EventEmitter';
import { noop } from '../../../foundation/values';
import { fullscreen } from '../../engine/core/browser/fullscreen';
import type { BandwidthUsage } from '../../engine/core/constants';
import type { PlayerEvents } from '../../engine/core/events';
import { AUTO_LEVEL } from '../../engine/core/levels';
import type { Player } from '../../engine/core/Player';
import { isAirPlayPlugin } from '../../engine/core/plugins/AirPlayPlugin';
import {
  getContentTimeFromStreamTime,
  getStreamTimeFromContentTime,
} from '../../engine/core/plugins/advertising/breaks';
import { isYospaceSsaiPlugin } from '../../engine/core/plugins/advertising/YospaceSsaiPlugin';
import { isBifPlugin } from '../../engine/core/plugins/BifPlugin';
import { getEl } from '../../engine/core/tools';
import type { PlayerAudioTrack, PlayerTextTrack, VideoLevel } from '../../engine/core/types';
import type { HtmlTextTrackDisplaySettings } from '../captions/displaySettings';
import { TextTrackSettings } from '../captions/TextTrackSettings';
import type { UiState } from './state';

type Listen = <Type extends keyof PlayerEvents>(
  type: Type,
  listener: Listener<PlayerEvents[Type]>,
) => unknown;

/** Creates the functions with which controls operate a player. */
export function createControls(player: Player, { get, merge }: UiState) {
  /**
   * Reads the current track or quality. Returns undefined while the video is waiting for data, because
   * a new selection may not be playing yet.
   */
  const unlessWaiting = <Value>(read: () => Value) => (get().waiting ? undefined : read());

  function play() {
    merge({ hasAutoplayFailed: false });
    return player.play();
  }

  function toggleFullscreen() {
    if (fullscreen.isEnabled) {
      const element = getEl(player.getConfig().fullscreenElement) ?? player.getRootElement();
      const change = fullscreen.element ? fullscreen.exit() : fullscreen.request(element);
      // If the browser refuses to enter or leave fullscreen, do nothing.
      change.catch(noop);
    } else if (player.getIsFullscreenSupported()) {
      if (player.getIsFullscreenActive()) player.exitFullscreen();
      else player.requestFullscreen();
    }
  }

  return {
    play,
    pause: () => player.pause(),
    togglePlay() {
      const isPaused = player.getIsPaused();
      // Ignore the rejection: the player also reports the failure as an event.
      if (isPaused) play().catch(noop);
      else player.pause();
      merge({ isPaused: !isPaused });
    },
    /** Does nothing during an advertisement break, which the viewer has to watch or skip. */
    seekTo(position: number | Date) {
      if (!get().isPlayingBreak) player.seekTo(position);
    },
    nudge(seconds: number) {
      if (!get().isPlayingBreak) player.nudge(seconds);
    },
    setPlaybackRate: (rate: number) => player.setPlaybackRate(rate),

    nudgeVolume: (step: number) => player.nudgeVolume(step),
    setVolume: (volume: number) => player.setVolume(volume),
    setIsMuted: (isMuted: boolean) => player.setIsMuted(isMuted),
    toggleMute: () => player.setIsMuted(!player.getIsMuted()),

    setAudioTrack: (track: PlayerAudioTrack) => player.setCurrentAudioTrack(track),
    getAudioTrack: () => unlessWaiting(player.getCurrentAudioTrack),
    /** Shows the captions of this track. Without a track, turns captions off. */
    setTextTrack: (track?: PlayerTextTrack) => player.setCurrentTextTrack(track),
    getTextTrack: () => unlessWaiting(player.getCurrentTextTrack),
    setLevel(level: VideoLevel, variant?: number) {
      player.setCurrentLevel(level);
      if (variant !== undefined) player.setCurrentLevelVariant(variant);
    },
    getLevel: () => unlessWaiting(player.getCurrentLevel),
    /**
     * Changes the bandwidth setting. Also selects automatic quality, because the setting applies only
     * to that.
     */
    setCurrentBandwidthUsage(usage: BandwidthUsage) {
      player.setCurrentBandwidthUsage(usage);
      player.setCurrentLevel(AUTO_LEVEL);
    },

    toggleFullscreen,
    setFullscreen(isWanted: boolean) {
      const isActive = fullscreen.isEnabled
        ? fullscreen.element !== undefined
        : player.getIsFullscreenActive();
      if (isActive !== isWanted) toggleFullscreen();
    },
    requestPip: () => player.requestPictureInPicture(),
    exitPip: () => player.exitPictureInPicture(),
    startCasting() {
      player.startCasting();
    },
    stopCasting() {
      player.stopCasting();
    },
    showAirPlayTargetPicker() {
      player.findPlugin(isAirPlayPlugin)?.showPlaybackTargetPicker();
    },
    skipCurrentAd() {
      player.findPlugin(isYospaceSsaiPlugin)?.skipCurrentAd();
    },

    /** Returns the URL of the thumbnail at a second of the video. */
    getBifImage: (second: number) => player.findPlugin(isBifPlugin)?.getImageDataAtSecond(second),
    getContentTimeFromStreamTime: (time: number) =>
      getContentTimeFromStreamTime(time, get().breaks),
    getStreamTimeFromContentTime: (time: number) =>
      getStreamTimeFromContentTime(time, get().breaks),
    getCurrentTime: () => player.getCurrentTime(),
    getRootElement: (): HTMLElement | undefined => player.getRootElement(),
    getHandlerElement: () => player.getHandlerElement(),

    on: player.on.bind(player) as Listen,
    once: player.once.bind(player) as Listen,
    off: player.off.bind(player) as Listen,
    destroy: () => player.destroy(),

    setHtmlTextTrackContainer: (element: HTMLElement) => player.setHtmlTextTrackContainer(element),
    updateHtmlTextTrackDisplaySettings: (part: HtmlTextTrackDisplaySettings) =>
      merge({ htmlTextTrackDisplaySettings: TextTrackSettings.updateDisplaySettings(part) }),
    resetHtmlTextTrackDisplaySettings: () =>
      merge({ htmlTextTrackDisplaySettings: TextTrackSettings.resetDisplaySettings() }),
  };
}
export type PlayerControls = ReturnType<typeof createControls>;
