import { Styles } from '../../../foundation/theme/metrics';
import { MenuOverlayContainer } from '../menus/MenuOverlayContainer';
import type { PlayerMenuProps } from '../menus/PlayerMenu';
import { containerWidth } from './layout';
import { SubEventsOverlay } from './SubEventsOverlay';

export const SubEventsOverlayContainer = ({ video, ...menu }: PlayerMenuProps) =>
  video.subEvents?.length ? (
    <MenuOverlayContainer {...menu} width={containerWidth + Styles.GUTTER_XXLARGE}>
      <SubEventsOverlay subEvents={video.subEvents} />
    </MenuOverlayContainer>
  ) : null;
