import type { Playback, PlaybackState } from '../Playback';

export interface Playable extends Pick<Playback, 'play' | 'pause'> {
  state(): Pick<PlaybackState, 'isPaused'>;
}

export function togglePlay(playback: Playable) {
  if (playback.state().isPaused) playback.play();
  else playback.pause();
}
