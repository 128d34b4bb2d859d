import { MenuOverlayContainer } from '../menus/MenuOverlayContainer';
import type { PlayerMenuProps } from '../menus/PlayerMenu';
import { panelWidths } from '../menus/panelWidths';
import { SubEventsOverlay } from './SubEventsOverlay';

export const SubEventsOverlayContainer = ({ video, ...menu }: PlayerMenuProps) =>
  video.subEvents?.length ? (
    <MenuOverlayContainer {...menu} width={panelWidths.SUBEVENTS}>
      <SubEventsOverlay subEvents={video.subEvents} />
    </MenuOverlayContainer>
  ) : null;
