import { weakMapMemoize } from 'reselect';
import type { ContentItem } from '../content/model';
import { ContentSelectors } from '../content/selectors';
import { BucketType, ContentSection } from '../content/vocabulary';
import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { SearchTransformer } from './transformer';

const getState = ({ search }: AppState) => search;

/** Returns the first row of search results. */
const getData = (state: AppState) => {
  const { error, isFetching, isFetchingNext, query, results = [] } = getState(state) ?? {};
  const first = results.find(({ label }) => typeof label === 'string');
  return {
    ...{ error, isFetching, isFetchingNext, query },
    contentList: ContentSelectors.getContentArrayByIds(state, first?.data.ids),
    rowTypeData: { title: ContentSection.SEARCH },
    paging: first?.data.paging,
    bucketId: ContentSection.SEARCH,
    exid: null,
    type: BucketType.VOD,
  };
};

/**
 * Returns a copy of an item without its plans. The same item always has the same copy, so that its card
 * doesn't render again.
 */
const withoutPurchases = weakMapMemoize(
  (item: ContentItem): ContentItem => ({ ...item, availablePurchases: [] }),
);

/** Returns one row of cards for each filter of the search. */
const getBuckets = (state: AppState) =>
  (getState(state)?.results ?? []).map(({ label, data: { ids, paging } }) => {
    const items = ContentSelectors.getContentArrayByIds(state, ids);
    const contents = items.map((item) => withoutPurchases(item));
    return SearchTransformer.buildBucket({ label, data: { contents, paging } });
  });

const selectorFactory = selectorFactoryFor('search', 'content');

export const SearchSelectors = {
  getState,
  getData,
  getBuckets,
  makeGetState: selectorFactory(getState),
  makeGetData: selectorFactory(getData),
  makeGetBuckets: selectorFactory(getBuckets),
};
