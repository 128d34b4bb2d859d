import { type RefObject, useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { openPanel } from '../../../platform/player/controls/openPanel';
import { ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { useKeptControls } from './useKeptControls';

/** For a menu that is open: the arrows stay in it, back closes it, and the controls do not hide. */
export function useOpenMenu(
  menu: RefObject<HTMLElement | null>,
  isOpen: boolean,
  onClose: () => void,
) {
  useKeptControls(isOpen);
  const close = useEffectEvent(onClose);
  // It would lie beneath the replay, and keep the arrows.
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
    const end = openPanel(panel, first, () => close());
    return () => {
      layer?.classList.remove('tk-controls--with-menu');
      end();
    };
  }, [isOpen, menu]);
}
