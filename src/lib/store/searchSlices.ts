import { getStore, injectGeneratorSaga } from './core/holder';
import { popularReducer } from './popular/reducer';
import { popularSagas } from './popular/workflows';
import { searchReducer } from './search/reducer';
import { searchSagas } from './search/workflows';

/** Adds the slices that the search screen needs. Must be called before that screen sends requests. */
export function addSearchSlices() {
  getStore()?.injectReducer('popular', popularReducer);
  getStore()?.injectReducer('search', searchReducer);
  injectGeneratorSaga('popular', popularSagas);
  injectGeneratorSaga('search', searchSagas);
}
