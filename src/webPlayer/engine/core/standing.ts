import type { PlayerEvents } from './events';

const atRest = {
  hasLoaded: false,
  hasPlayed: false,
  hasEnded: false,
  isPaused: true,
  isPlaying: false,
  isSeeking: false,
  isWaiting: false,
};
type Standing = typeof atRest;

const changes: { [Type in keyof PlayerEvents]?: Partial<Standing> } = {
  LOADED_DATA: { hasLoaded: true },
  PLAYING: { hasPlayed: true, hasEnded: false, isPlaying: true, isWaiting: false },
  PLAY: { isPaused: false },
  PAUSE: { isPaused: true, isPlaying: false, isWaiting: false },
  WAITING: { isPlaying: false, isWaiting: true },
  SEEKING: { hasEnded: false, isSeeking: true },
  SEEKED: { isSeeking: false },
  ENDED: { hasEnded: true, isPlaying: false, isWaiting: false },
  HANDLER_DESTROYING: atRest,
};

/** How far a video has come after each event. */
export const standingAfter = (standing: Standing, type: keyof PlayerEvents): Standing =>
  changes[type] ? { ...standing, ...changes[type] } : standing;

export const initialStanding = atRest;
