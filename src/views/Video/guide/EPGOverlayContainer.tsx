import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { MenuOverlayContainer } from '../menus/MenuOverlayContainer';
import type { PlayerMenuProps } from '../menus/PlayerMenu';
import { panelWidths } from '../menus/panelWidths';
import { EPGSidebar } from './EPGSidebar';

/** The panel with the guide of the current channel or event. */
export const EPGOverlayContainer = ({ video, ...menu }: PlayerMenuProps) => (
  <MenuOverlayContainer {...menu} width={panelWidths.EPG} label={BUTTON_LABELS.TV_PLAYER_EPG}>
    <EPGSidebar channelId={video.programmingInfo?.channelId} epgId={video.epgId} />
  </MenuOverlayContainer>
);
