import { useEffect, useState } from 'react';
import { onRemoteEvent } from '../../remote';
import type { Playback } from '../Playback';

interface Options {
  playback: Playback;
  /** Milliseconds without a key. */
  timeout: number;
  /** The viewer has something to read. */
  isBusy: boolean;
  isShownAtFirst: boolean;
}

/** Whether the controls are shown, which ends when nobody needs them while the video plays. */
export function useIdleHiding({ playback, timeout, isBusy, isShownAtFirst }: Options) {
  const [isShown, setShown] = useState(isShownAtFirst);
  useEffect(() => {
    if (!isShown || isBusy) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const wait = () => {
      clearTimeout(timer);
      if (!playback.state().isPaused) timer = setTimeout(() => setShown(false), timeout);
    };
    wait();
    const ends = [onRemoteEvent(wait), playback.onStateChange(wait)];
    return () => {
      clearTimeout(timer);
      for (const end of ends) end();
    };
  }, [playback, timeout, isBusy, isShown]);
  return [isShown, setShown] as const;
}
