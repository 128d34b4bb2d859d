import { MenuOverlayContainer } from '../menus/MenuOverlayContainer';
import type { PlayerMenuProps } from '../menus/PlayerMenu';
import { EPGSidebar } from './EPGSidebar';

/** The guide of what plays, beside the video. */
export const EPGOverlayContainer = ({ video, ...menu }: PlayerMenuProps) => (
  <MenuOverlayContainer {...menu}>
    <EPGSidebar channelId={video.programmingInfo?.channelId} epgId={video.epgId} />
  </MenuOverlayContainer>
);
