import { coverOthers, focusedElement, takeFocus } from '../../focusEngine';
import { absorbBackKey, onBackKey } from '../../remote';

/**
 * Has the panel stand in front of all else until the back key closes it, which leads back to where the
 * viewer was. Gives the function that ends it.
 */
export function openPanel(panel: HTMLElement, first: HTMLElement | null, close: () => void) {
  const opener = focusedElement();
  const uncover = coverOthers(panel);
  if (first) takeFocus(first);
  const leaveBackKey = onBackKey(() => {
    // It gets the focus as soon as nothing covers it.
    if (opener) takeFocus(opener);
    absorbBackKey();
    close();
    return true;
  });
  return () => {
    leaveBackKey();
    uncover();
  };
}
