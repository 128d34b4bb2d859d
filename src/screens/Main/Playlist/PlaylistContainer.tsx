import { ScreenContainer } from '../../../focus/ScreenContainer';
import type { Id } from '../../../lib/store/content/model';
import { STACK_NAMES } from '../../../navigation/routes';
import { ComposedPlaylistPage } from '../../../views/ComposedPage/ComposedPlaylistPage';

/** The screen of a playlist. */
export const PlaylistContainer = ({ id }: { id: Id }) => (
  <ScreenContainer screenName={STACK_NAMES.Playlist}>
    <ComposedPlaylistPage id={id} />
  </ScreenContainer>
);
