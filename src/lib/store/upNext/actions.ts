import type { ContentItem, Id } from '../content/model';
import { creators } from '../core/actions';

export interface UpNextRequest {
  sessionId?: Id;
  videoId?: Id;
  playlistId?: Id;
  watchlistId?: Id;
  watchlistOwnerId?: Id;
  /** Number of videos to request before the current one, and also after it. */
  size?: number;
}

export interface UpNextAnswer {
  precedingVods?: ContentItem[];
  followingVods?: ContentItem[];
}

const action = creators('UpNext');
export const UpNextActions = {
  fetchRequest: action<UpNextRequest>('FETCH_REQUEST'),
  fetchSuccess: action<UpNextAnswer & { sessionId?: Id }>('FETCH_SUCCESS'),
  fetchFailure: action<UpNextRequest>('FETCH_FAILURE'),
  empty: action('EMPTY'),
};
