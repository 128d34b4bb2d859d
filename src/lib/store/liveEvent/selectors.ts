/*
 * Joins two slices: `liveEvent` holds the ids and paging data, and the content slice turns those
 * ids into items. `getBucket` overrides or adds fixed live values on top of the slice, and the
 * `make` variants wrap the same functions with one shared factory.
 */
import { ContentSelectors } from '../content/selectors';
import { BucketType, EContentType } from '../content/vocabulary';
import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';

const getState = ({ liveEvent }: AppState) => liveEvent;
const getData = (state: AppState) =>
  ContentSelectors.getContentArrayByIds(state, getState(state)?.ids);

/** Returns the live events as a row of cards. */
const getBucket = (state: AppState) => ({
  ...getState(state),
  contentList: getData(state),
  bucketId: EContentType.LIVE,
  exid: null,
  type: BucketType.LIVE,
});
/**
 * Counts 0 while the slice or its total is missing.
 */
const getTotalCount = (state: AppState) => getState(state)?.totalResults ?? 0;

const selectorFactory = selectorFactoryFor('liveEvent', 'content');

export const LiveEventSelectors = {
  getState,
  getData,
  getBucket,
  getTotalCount,
  makeGetState: selectorFactory(getState),
  makeGetData: selectorFactory(getData),
  makeGetBucket: selectorFactory(getBucket),
  makeGetTotalCount: selectorFactory(getTotalCount),
};
