import type { Id } from '../../lib/store/content/model';
import { ComposedPage } from './ComposedPage';
import { ComposedPageType } from './ComposedPageContext';

/**
 * The page of a season with its episodes. Without an id, which means that the series has no seasons, it
 * displays an error.
 */
export const ComposedCollectionPage = ({ id }: { id?: Id | null }) => (
  <ComposedPage type={ComposedPageType.SEASON} id={id ?? null} />
);
