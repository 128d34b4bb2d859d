import { createContext } from 'react';
import type { ValueOf } from '../../foundation/stringEnum';
import type { Id } from '../../lib/store/content/model';
import type { EContentType } from '../../lib/store/content/vocabulary';

/** Types of the pages that the service describes. `VOD` is the page of a film or a live event. */
export const ComposedPageType = {
  PLAYLIST: 'playlist',
  SEASON: 'season',
  VOD: 'vod',
} as const;
export type ComposedPageType = ValueOf<typeof ComposedPageType>;

export interface ComposedPageValue {
  id: Id | null;
  type: ComposedPageType;
  /** Type of the video. Needed because live events also have a page of type `vod`. */
  videoType?: EContentType;
  /** Plays the video of the page from the beginning. Undefined for a playlist or a season. */
  handleVideoRestart?: () => void;
  handleVideoResume?: () => void;
  /**
   * Whether the page is being loaded again. Presses of buttons are delayed meanwhile, because the
   * buttons may get other actions.
   */
  isOutdated?: boolean;
}

/** Provides the id and the type of a page to the elements on it. */
export const ComposedPageContext = createContext<ComposedPageValue>({
  id: null,
  type: ComposedPageType.VOD,
});
