import { addLayer, takeFocus } from '../../focusEngine';
import { absorbBackKey, onBackKey } from '../../remote';

/**
 * Focuses a panel and keeps the focus inside. The back key calls `close`. Returns a function that moves
 * the focus back to the control that opened the panel. The returned function has to be called before
 * the panel is removed.
 */
export function openPanel(panel: HTMLElement, initialFocus: HTMLElement | null, close: () => void) {
  // Don't use `focusedElement()` here: it ignores controls that a layer covers, but the pointer can
  // press some of them.
  const opener = document.activeElement?.closest<HTMLElement>('[data-focus-key]');
  const removeLayer = addLayer(panel);
  if (initialFocus) takeFocus(initialFocus);
  const removeBackListener = onBackKey(() => {
    absorbBackKey();
    close();
    return true;
  });
  return () => {
    removeBackListener();
    // Request the focus for the control that opened the panel. The control gets the focus when the
    // panel no longer covers it.
    if (opener && panel.contains(document.activeElement)) takeFocus(opener);
    removeLayer();
  };
}
