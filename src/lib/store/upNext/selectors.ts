import type { ContentItem, Id } from '../content/model';
import { ContentSelectors } from '../content/selectors';
import { EContentType } from '../content/vocabulary';
import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { initialSingleState } from './reducer';

const getState = ({ upNext }: AppState) => upNext ?? {};
const getSessionData = (state: AppState, sessionId: Id) =>
  getState(state)[sessionId] ?? initialSingleState;

const getUpNextData = (state: AppState, sessionId: Id) => {
  const { precedingIds, followingIds, ...entry } = getSessionData(state, sessionId);
  return {
    ...entry,
    sessionId,
    precedingVods: ContentSelectors.getContentArrayByIds(state, precedingIds),
    followingVods: ContentSelectors.getContentArrayByIds(state, followingIds),
  };
};

/**
 * Returns the current video of a session with the videos before and after it, in order. Returns an
 * empty list if there are no other videos or the current one isn't in the store.
 */
const getUpNextDataFormatted = (state: AppState, sessionId: Id): ContentItem[] => {
  const { precedingIds, followingIds, videoId } = getSessionData(state, sessionId);
  if (videoId === undefined || precedingIds.length + followingIds.length === 0) return [];
  const current = `${EContentType.VOD}.${videoId}`;
  if (!ContentSelectors.getContent(state, current)) return [];
  return ContentSelectors.getContentArrayByIds(state, [...precedingIds, current, ...followingIds]);
};

const selectorFactory = selectorFactoryFor('upNext', 'content');

export const UpNextSelectors = {
  getState,
  getSessionData,
  getUpNextData,
  getUpNextDataFormatted,
  makeGetState: selectorFactory(getState),
  makeGetUpNextData: selectorFactory(getUpNextData),
  makeGetUpNextDataFormatted: selectorFactory(getUpNextDataFormatted),
};
