import { EContentType } from '../../../lib/store/content/vocabulary';
import { MenuOverlayContainer } from './MenuOverlayContainer';
import type { PlayerMenuProps } from './PlayerMenu';
import { WatchlistOverlay } from './WatchlistOverlay';

/** The viewer's watchlists over the video, to put it in one of them. */
export const WatchlistOverlayContainer = ({ video, ...menu }: PlayerMenuProps) => (
  <MenuOverlayContainer {...menu}>
    <WatchlistOverlay contentId={video.id} contentType={EContentType.VOD} close={menu.closeMenu} />
  </MenuOverlayContainer>
);
