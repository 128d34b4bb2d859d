import { useEffect, useState } from 'react';
import { onRemoteEvent } from '../../remote';
import type { Playback } from '../Playback';

interface Options {
  playback: Playback;
  /**
   * Time without a key press after which the controls disappear while the video plays, in milliseconds.
   */
  timeout: number;
  /** Whether a menu is open. The controls stay visible until it is closed. */
  isBusy: boolean;
  isShownAtFirst: boolean;
}

/**
 * Returns whether the controls are visible, and a function to change this. The controls disappear if no
 * key is pressed for some time while the video plays.
 */
export function useIdleHiding({ playback, timeout, isBusy, isShownAtFirst }: Options) {
  const [isShown, setShown] = useState(isShownAtFirst);
  useEffect(() => {
    if (!isShown || isBusy) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const restartTimer = () => {
      clearTimeout(timer);
      if (!playback.state().isPaused) timer = setTimeout(() => setShown(false), timeout);
    };
    restartTimer();
    const unsubscribers = [onRemoteEvent(restartTimer), playback.onStateChange(restartTimer)];
    return () => {
      clearTimeout(timer);
      for (const unsubscribe of unsubscribers) unsubscribe();
    };
  }, [playback, timeout, isBusy, isShown]);
  return [isShown, setShown] as const;
}
