import { type RefObject, useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { openPanel } from '../../../platform/player/controls/openPanel';
import { ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { useKeepControlsVisible } from './useKeepControlsVisible';

/**
 * Keeps the focus inside an open menu, and keeps the controls visible. The back key closes the menu.
 */
export function useOpenMenu(
  menu: RefObject<HTMLElement | null>,
  isOpen: boolean,
  onClose: () => void,
) {
  useKeepControlsVisible(isOpen);
  const close = useEffectEvent(onClose);
  // Close the menu when a replay starts: the replay covers the menu, which would still have the focus.
  const isCovered = usePlayerContext().state.replayState === ReplayState.PLAYING;
  useEffect(() => {
    if (isOpen && isCovered) close();
  }, [isOpen, isCovered]);
  useLayoutEffect(() => {
    const panel = menu.current;
    if (!isOpen || !panel) return;
    const first =
      panel.querySelector<HTMLElement>('[data-focus-key][aria-checked="true"]') ??
      panel.querySelector<HTMLElement>('[data-focus-key]');
    const layer = panel.closest('.tk-controls');
    layer?.classList.add('tk-controls--with-menu');
    const closePanel = openPanel(panel, first, () => close());
    return () => {
      layer?.classList.remove('tk-controls--with-menu');
      closePanel();
    };
  }, [isOpen, menu]);
}
