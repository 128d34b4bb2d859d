/*
 * Builds the two popular rows by combining the stored list with its items from the content slice.
 */
import { ContentSelectors } from '../content/selectors';
import { BucketType } from '../content/vocabulary';
import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { PopularTypes } from './actions';

const getState = ({ popular }: AppState) => popular;

const createRowSelector = (bucketId: PopularTypes, type: BucketType) => (state: AppState) => {
  // The slice may be absent. The row then has no list fields, such as `isFetching`, but still its
  // `bucketId`, `type` and title.
  const list = getState(state)?.[bucketId];
  return {
    ...list,
    rowTypeData: { title: bucketId },
    contentList: ContentSelectors.getContentArrayByIds(state, list?.ids),
    bucketId,
    exid: null,
    type,
  };
};
const getEventsState = createRowSelector(PopularTypes.POPULAR_EVENTS, BucketType.LIVE);
const getVodsState = createRowSelector(PopularTypes.POPULAR_VODS, BucketType.VOD);

/**
 * Names both slices because a row reads its keys from `popular` and its items from `content`.
 */
const selectorFactory = selectorFactoryFor('popular', 'content');

export const PopularSelectors = {
  getState,
  getEventsState,
  getVodsState,
  makeGetState: selectorFactory(getState),
  makeGetEventsState: selectorFactory(getEventsState),
  makeGetVodsState: selectorFactory(getVodsState),
};
