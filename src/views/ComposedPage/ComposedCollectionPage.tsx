import type { Id } from '../../lib/store/content/model';
import { ComposedPage } from './ComposedPage';
import { ComposedPageType } from './ComposedPageContext';

/** A season with its episodes; a series without seasons has none to show. */
export const ComposedCollectionPage = ({ id }: { id?: Id | null }) => (
  <ComposedPage type={ComposedPageType.SEASON} id={id ?? null} />
);
