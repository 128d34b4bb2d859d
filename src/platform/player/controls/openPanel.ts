import { addLayer, takeFocus } from '../../focusEngine';
import { absorbBackKey, onBackKey } from '../../remote';

/**
 * Has the panel stand in front of all else until the back key closes it. Gives the function that ends
 * it, which leads back to where the viewer was.
 */
export function openPanel(panel: HTMLElement, first: HTMLElement | null, close: () => void) {
  // The pointer may have opened it past another panel, which covers the opener until it is gone.
  const opener = document.activeElement?.closest<HTMLElement>('[data-focus-key]');
  const uncover = addLayer(panel);
  if (first) takeFocus(first);
  const leaveBackKey = onBackKey(() => {
    absorbBackKey();
    close();
    return true;
  });
  return () => {
    leaveBackKey();
    // It gets the focus as soon as nothing covers it.
    if (opener && panel.contains(document.activeElement)) takeFocus(opener);
    uncover();
  };
}
