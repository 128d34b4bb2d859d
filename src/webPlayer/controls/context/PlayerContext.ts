import { createContext, use } from 'react';
import { noop } from '../../../foundation/values';
import type { Player } from '../../engine/core/Player';
import type { PlayerControls } from './createControls';
import type { OverlayStates } from './overlayStates';
import { INITIAL_STATE, type PlayerUiState } from './state';

export interface PlayerContextOptions {
  /** Times show at once where the viewer wants to go. */
  useOptimisticSeeking: boolean;
  /** For so many milliseconds, unless he is there before. */
  optimisticSeekingTimeout: number;
}

export interface PlayerContextValue {
  controls: PlayerControls;
  options: PlayerContextOptions;
  overlayStates: OverlayStates;
  player?: Player;
  state: PlayerUiState;
}

const done = async () => {};
const nothing = () => undefined;
const zero = () => 0;

export const DEFAULT_OPTIONS: PlayerContextOptions = {
  useOptimisticSeeking: true,
  optimisticSeekingTimeout: 1000,
};

/** For those who are drawn without a player. */
const withoutPlayer: PlayerContextValue = {
  controls: {
    play: done,
    pause: noop,
    togglePlay: noop,
    seekTo: noop,
    nudge: noop,
    setPlaybackRate: noop,
    nudgeVolume: noop,
    setVolume: noop,
    setIsMuted: noop,
    toggleMute: noop,
    setAudioTrack: noop,
    getAudioTrack: nothing,
    setTextTrack: noop,
    getTextTrack: nothing,
    setLevel: noop,
    getLevel: nothing,
    setCurrentBandwidthUsage: noop,
    toggleFullscreen: noop,
    setFullscreen: noop,
    requestPip: done,
    exitPip: done,
    startCasting: noop,
    stopCasting: noop,
    showAirPlayTargetPicker: noop,
    skipCurrentAd: noop,
    getBifImage: nothing,
    getContentTimeFromStreamTime: zero,
    getStreamTimeFromContentTime: zero,
    getCurrentTime: zero,
    getRootElement: nothing,
    getHandlerElement: nothing,
    on: noop,
    once: noop,
    off: noop,
    destroy: noop,
    setHtmlTextTrackContainer: noop,
    updateHtmlTextTrackDisplaySettings: noop,
    resetHtmlTextTrackDisplaySettings: noop,
  },
  options: DEFAULT_OPTIONS,
  overlayStates: {
    keepOverlayActiveClassname: '',
    activateOverlay: noop,
    activateOverlayTimed: noop,
    deactivateOverlay: noop,
    keepOverlayActivated: noop,
  },
  state: { ...INITIAL_STATE },
};

/** A player as its controls see it. */
export const PlayerContext = createContext(withoutPlayer);

export const usePlayerContext = () => use(PlayerContext);
