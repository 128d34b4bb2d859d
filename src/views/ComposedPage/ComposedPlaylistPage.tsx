import type { Id } from '../../lib/store/content/model';
import { ComposedPage } from './ComposedPage';
import { ComposedPageType } from './ComposedPageContext';

export const ComposedPlaylistPage = ({ id }: { id: Id }) => (
  <ComposedPage type={ComposedPageType.PLAYLIST} id={id} />
);
