import { type RefObject, useLayoutEffect } from 'react';

/**
 * Sets an attribute on the player while controls are visible. The style sheet then moves the subtitles
 * above them.
 */
export function useShownControls(layer: RefObject<HTMLElement | null>, shown: string | false) {
  useLayoutEffect(() => {
    const player = layer.current?.closest<HTMLElement>('.player');
    if (!player || !shown) return;
    player.dataset.controls = shown;
    return () => {
      delete player.dataset.controls;
    };
  }, [layer, shown]);
}
