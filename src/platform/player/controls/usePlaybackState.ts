import { useCallback, useSyncExternalStore } from 'react';
import type { Playback, PlaybackState } from '../Playback';

/** Draws anew only when the part that is read changes. */
export function usePlaybackState<Part>(playback: Playback, read: (state: PlaybackState) => Part) {
  const subscribe = useCallback(
    (listener: () => void) => playback.onStateChange(listener),
    [playback],
  );
  return useSyncExternalStore(subscribe, () => read(playback.state()));
}
