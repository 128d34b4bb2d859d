import { useContext } from 'react';
import { ScreenContainerContext } from '../../focus/ScreenContainer';
import { Styles } from '../../foundation/theme/metrics';

export const WIDTH_BESIDE_MENU = Styles.DEVICE_WIDTH - Styles.SIDEBAR_COLLAPSED;

/**
 * Returns the width in pixels that is left for the content beside the closed side menu. Without a menu,
 * it is the width of the screen.
 */
export function useVisibleContainerWidth() {
  const { hasSidebar } = useContext(ScreenContainerContext);
  return { visibleWidth: hasSidebar ? WIDTH_BESIDE_MENU : Styles.DEVICE_WIDTH };
}
