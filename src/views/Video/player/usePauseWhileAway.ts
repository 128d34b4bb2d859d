import { type RefObject, useEffect, useRef } from 'react';
import type { NativePlayer } from '../../../platform/player/contract';

/**
 * Pauses the video while the client isn't in the foreground. Pass each change of the playback rate to
 * the returned function, so that a video that was already paused isn't resumed afterwards.
 */
export function usePauseWhileAway(player: RefObject<NativePlayer | null>, isInForeground: boolean) {
  const isPlaying = useRef(true);
  useEffect(() => {
    if (isInForeground || !isPlaying.current) return;
    player.current?.setNativeProps({ paused: true });
    // Resume the video when the client returns to the foreground, unless the player has been closed.
    return () => player.current?.setNativeProps({ paused: false });
  }, [player, isInForeground]);
  return (playbackRate: number) => {
    isPlaying.current = playbackRate > 0;
  };
}
