import { createContext } from 'react';
import type { ValueOf } from '../../foundation/sameNames';
import type { Id } from '../../lib/store/content/model';
import type { EContentType } from '../../lib/store/content/vocabulary';

/** The kinds of pages that the service describes. */
export const ComposedPageType = {
  PLAYLIST: 'playlist',
  SEASON: 'season',
  VOD: 'vod',
} as const;
export type ComposedPageType = ValueOf<typeof ComposedPageType>;

export interface ComposedPageValue {
  id: Id | null;
  type: ComposedPageType;
  /** Of a video: a live event on air has such a page, too. */
  videoType?: EContentType;
  /** On the page of a video, which lies over the player. */
  handleVideoRestart?: () => void;
  handleVideoResume?: () => void;
  /** The service is about to say what its buttons do by now. */
  isOutdated?: boolean;
}

/** Which page an element stands on. */
export const ComposedPageContext = createContext<ComposedPageValue>({
  id: null,
  type: ComposedPageType.VOD,
});
