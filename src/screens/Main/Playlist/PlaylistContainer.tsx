import { ScreenContainer } from '../../../focus/ScreenContainer';
import type { Id } from '../../../lib/store/content/model';
import { STACK_NAMES } from '../../../navigation/routes';
import { ComposedPlaylistPage } from '../../../views/ComposedPage/ComposedPlaylistPage';
import { hasEnhancedVodDetails } from '../../../views/Video/playEntry';
import { Playlist } from './Playlist';

/**
 * The screen of a playlist. Displays the page that the service describes, if this is enabled, or else
 * the client's own page.
 */
export const PlaylistContainer = ({ id }: { id: Id }) => (
  <ScreenContainer screenName={STACK_NAMES.Playlist}>
    {hasEnhancedVodDetails ? (
      <ComposedPlaylistPage id={id} />
    ) : (
      <Playlist key={id} playlistId={id} />
    )}
  </ScreenContainer>
);
