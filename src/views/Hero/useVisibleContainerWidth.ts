import { useContext } from 'react';
import { ScreenContainerContext } from '../../focus/ScreenContainer';
import { Styles } from '../../foundation/theme/metrics';

/** How wide the content of the screen is, beside the closed side menu if there is one. */
export function useVisibleContainerWidth() {
  const { hasSidebar } = useContext(ScreenContainerContext);
  return { visibleWidth: Styles.DEVICE_WIDTH - (hasSidebar ? Styles.SIDEBAR_COLLAPSED : 0) };
}
