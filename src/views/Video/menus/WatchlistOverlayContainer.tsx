import { EContentType } from '../../../lib/store/content/vocabulary';
import { MenuOverlayContainer } from './MenuOverlayContainer';
import type { PlayerMenuProps } from './PlayerMenu';
import { WatchlistOverlay } from './WatchlistOverlay';

/** The dialog in which the viewer adds the current video to a watchlist. */
export const WatchlistOverlayContainer = ({ video, ...menu }: PlayerMenuProps) => (
  <MenuOverlayContainer {...menu}>
    <WatchlistOverlay contentId={video.id} contentType={EContentType.VOD} close={menu.closeMenu} />
  </MenuOverlayContainer>
);
