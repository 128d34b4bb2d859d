import { type RefObject, useEffect, useRef } from 'react';
import type { NativePlayer } from '../../../platform/player/contract';

/** Stands still while something of the set is in front, and goes on afterwards if it played before. */
export function usePauseWhileAway(player: RefObject<NativePlayer | null>, isInFront: boolean) {
  const isPlaying = useRef(true);
  useEffect(() => {
    if (isInFront || !isPlaying.current) return;
    player.current?.setNativeProps({ paused: true });
    // Nobody is there any more when the screen was left meanwhile.
    return () => player.current?.setNativeProps({ paused: false });
  }, [player, isInFront]);
  return (playbackRate: number) => {
    isPlaying.current = playbackRate > 0;
  };
}
