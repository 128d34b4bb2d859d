import type { Playback } from '../Playback';

export function togglePlay(playback: Playback) {
  if (playback.state().isPaused) playback.play();
  else playback.pause();
}
