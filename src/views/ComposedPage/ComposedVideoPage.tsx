import type { Id } from '../../lib/store/content/model';
import type { EContentType } from '../../lib/store/content/vocabulary';
import { ComposedPage } from './ComposedPage';
import { ComposedPageType } from './ComposedPageContext';

interface Props {
  id: Id;
  videoType?: EContentType;
  handleVideoRestart: () => void;
  handleVideoResume: () => void;
}

/** The page of a video, displayed before it plays. */
export const ComposedVideoPage = (props: Props) => (
  <ComposedPage type={ComposedPageType.VOD} {...props} />
);
