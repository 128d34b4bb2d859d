/*
 * Derives the playback flags from the player's events. An event type selects a partial state,
 * which is spread over the previous one, so flags that it doesn't name keep their value. A type
 * without an entry returns the same state object.
 */
import type { PlayerEvents } from './events';

export const initialPlaybackState = {
  hasLoaded: false,
  hasPlayed: false,
  hasEnded: false,
  isPaused: true,
  isPlaying: false,
  isSeeking: false,
  isWaiting: false,
};
type PlaybackState = typeof initialPlaybackState;

/**
 * WAITING leaves `isPaused` unchanged, so a stalled video is neither playing nor paused.
 */
const changes: { [Type in keyof PlayerEvents]?: Partial<PlaybackState> } = {
  LOADED_DATA: { hasLoaded: true },
  PLAYING: { hasPlayed: true, hasEnded: false, isPlaying: true, isWaiting: false },
  PLAY: { isPaused: false },
  PAUSE: { isPaused: true, isPlaying: false, isWaiting: false },
  WAITING: { isPlaying: false, isWaiting: true },
  SEEKING: { hasEnded: false, isSeeking: true },
  SEEKED: { isSeeking: false },
  ENDED: { hasEnded: true, isPlaying: false, isWaiting: false },
  HANDLER_DESTROYING: initialPlaybackState,
};

/** Returns the playback state after the player has emitted an event of this type. */
export const playbackStateAfter = (
  state: PlaybackState,
  type: keyof PlayerEvents,
): PlaybackState => (changes[type] ? { ...state, ...changes[type] } : state);
