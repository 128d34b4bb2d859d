import { useContext } from 'react';
import { ScreenContainerContext } from '../../focus/ScreenContainer';
import { Styles } from '../../foundation/theme/metrics';

export const WIDTH_BESIDE_MENU = Styles.DEVICE_WIDTH - Styles.SIDEBAR_COLLAPSED;

/**
 * Returns the width of the screen's content in pixels. The closed side menu isn't included, if the
 * screen has one.
 */
export function useVisibleContainerWidth() {
  const { hasSidebar } = useContext(ScreenContainerContext);
  return { visibleWidth: hasSidebar ? WIDTH_BESIDE_MENU : Styles.DEVICE_WIDTH };
}
