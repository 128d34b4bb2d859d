import { type RefObject, useEffectEvent, useLayoutEffect } from 'react';
import { focusedElement, takeFocus } from '../../../platform/focusEngine';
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
    const opener = focusedElement();
    const first =
      panel.querySelector<HTMLElement>('[data-focus-key][aria-checked="true"]') ??
      panel.querySelector<HTMLElement>('[data-focus-key]');
    const end = openPanel(panel, first, () => close());
    return () => {
      // It was closed by a choice or a shortcut. The opener gets the focus once nothing covers it, since
      // React gives it back to who had it before this change.
      if (opener && panel.contains(document.activeElement)) takeFocus(opener);
      end();
    };
  }, [isOpen, menu]);
}
