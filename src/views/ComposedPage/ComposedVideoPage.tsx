import type { Id } from '../../lib/store/content/model';
import { ComposedPage } from './ComposedPage';
import { ComposedPageType } from './ComposedPageContext';

interface Props {
  id: Id;
  handleVideoRestart: () => void;
  handleVideoResume: () => void;
}

/** A video before it plays. */
export const ComposedVideoPage = (props: Props) => (
  <ComposedPage type={ComposedPageType.VOD} {...props} />
);
