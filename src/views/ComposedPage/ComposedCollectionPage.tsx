import type { Id } from '../../lib/store/content/model';
import { ComposedPage } from './ComposedPage';
import { ComposedPageType } from './ComposedPageContext';

/**
 * The page of a season with its episodes. If the series has no seasons, there is no id, and the page
 * displays an error.
 */
export const ComposedCollectionPage = ({ id }: { id?: Id | null }) => (
  <ComposedPage type={ComposedPageType.SEASON} id={id ?? null} />
);
