import { useCallback, useSyncExternalStore } from 'react';
import type { Playback, PlaybackState } from '../Playback';

/**
 * Returns a part of the playback state. The component is rendered again only when this part changes.
 */
export function usePlaybackState<Part>(playback: Playback, select: (state: PlaybackState) => Part) {
  const subscribe = useCallback(
    (listener: () => void) => playback.onStateChange(listener),
    [playback],
  );
  return useSyncExternalStore(subscribe, () => select(playback.state()));
}
