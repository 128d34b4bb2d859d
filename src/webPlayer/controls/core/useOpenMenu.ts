import { type RefObject, useEffectEvent, useLayoutEffect } from 'react';
import { openPanel } from '../../../platform/player/controls/openPanel';
import { useKeptControls } from './useKeptControls';

/** For a menu that is open: the arrows stay in it, back closes it, and the controls do not hide. */
export function useOpenMenu(
  menu: RefObject<HTMLElement | null>,
  isOpen: boolean,
  onClose: () => void,
) {
  useKeptControls(isOpen);
  const close = useEffectEvent(onClose);
  useLayoutEffect(() => {
    const panel = menu.current;
    if (!isOpen || !panel) return;
    const first =
      panel.querySelector<HTMLElement>('[data-focus-key][aria-checked="true"]') ??
      panel.querySelector<HTMLElement>('[data-focus-key]');
    return openPanel(panel, first, () => close());
  }, [isOpen, menu]);
}
