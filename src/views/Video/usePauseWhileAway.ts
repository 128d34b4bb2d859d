import { type RefObject, useEffect, useRef } from 'react';
import type { NativePlayer } from '../../platform/player/contract';

/** Stands still while something of the set is in front, and goes on afterwards if it played before. */
export function usePauseWhileAway(player: RefObject<NativePlayer | null>, isInFront: boolean) {
  const isPlaying = useRef(true);
  useEffect(() => {
    if (isInFront || !isPlaying.current) return;
    const held = player.current;
    held?.setNativeProps({ paused: true });
    return () => held?.setNativeProps({ paused: false });
  }, [player, isInFront]);
  return (playbackRate: number) => {
    isPlaying.current = playbackRate > 0;
  };
}
