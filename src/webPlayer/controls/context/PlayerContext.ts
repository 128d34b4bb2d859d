import { createContext, use } from 'react';
import { noop } from '../../../foundation/values';
import type { Player } from '../../engine/core/Player';
import type { PlayerControls } from './createControls';
import type { OverlayStates } from './overlayStates';
import { INITIAL_STATE, type PlayerUiState } from './state';

export interface PlayerContextOptions {
  /** Whether time displays show the target of a seek at once, before the video has arrived there. */
  useOptimisticSeeking: boolean;
  /**
   * Maximum time, in milliseconds, for which the target of a pending seek is displayed as the current
   * position.
   */
  optimisticSeekingTimeout: number;
}

export interface PlayerContextValue {
  controls: PlayerControls;
  options: PlayerContextOptions;
  overlayStates: OverlayStates;
  player?: Player;
  state: PlayerUiState;
}

const asyncNoop = async () => {};
const getUndefined = () => undefined;
const getZero = () => 0;

export const DEFAULT_OPTIONS: PlayerContextOptions = {
  useOptimisticSeeking: true,
  optimisticSeekingTimeout: 1000,
};

/** The context of components that are rendered without a player. Its functions do nothing. */
const defaultContext: PlayerContextValue = {
  controls: {
    play: asyncNoop,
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
    getAudioTrack: getUndefined,
    setTextTrack: noop,
    getTextTrack: getUndefined,
    setLevel: noop,
    getLevel: getUndefined,
    setCurrentBandwidthUsage: noop,
    toggleFullscreen: noop,
    setFullscreen: noop,
    requestPip: asyncNoop,
    exitPip: asyncNoop,
    startCasting: noop,
    stopCasting: noop,
    showAirPlayTargetPicker: noop,
    skipCurrentAd: noop,
    getBifImage: getUndefined,
    getContentTimeFromStreamTime: getZero,
    getStreamTimeFromContentTime: getZero,
    getCurrentTime: getZero,
    getRootElement: getUndefined,
    getHandlerElement: getUndefined,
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

/** Provides controls with the state of their player and with functions to operate it. */
export const PlayerContext = createContext(defaultContext);

export const usePlayerContext = () => use(PlayerContext);
