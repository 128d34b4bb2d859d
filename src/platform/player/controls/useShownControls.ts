import { type RefObject, useLayoutEffect } from 'react';

/**
 * Marks the player while its controls are visible, so that the style sheet moves the subtitles above
 * the controls.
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
