import { useContext } from 'react';
import { ScreenContainerContext } from '../../focus/ScreenContainer';
import { Styles } from '../../foundation/theme/metrics';

export const widthBesideMenu = Styles.DEVICE_WIDTH - Styles.SIDEBAR_COLLAPSED;

/** How wide the content of the screen is, beside the closed side menu if there is one. */
export function useVisibleContainerWidth() {
  const { hasSidebar } = useContext(ScreenContainerContext);
  return { visibleWidth: hasSidebar ? widthBesideMenu : Styles.DEVICE_WIDTH };
}
