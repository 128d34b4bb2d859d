import { Loader } from '../../components/Loader';
import { ComposedPageContext, type ComposedPageValue } from './ComposedPageContext';

/** A page that the platform describes. */
export const ComposedPage = (page: ComposedPageValue) => (
  <ComposedPageContext value={page}>
    <Loader />
  </ComposedPageContext>
);
