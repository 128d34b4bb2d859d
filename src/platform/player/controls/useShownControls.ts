import { type RefObject, useLayoutEffect } from 'react';

/** Lets subtitles make room for what is shown of the controls. */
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
