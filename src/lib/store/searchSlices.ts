import { getStore, injectGeneratorSaga } from './core/holder';
import { popularReducer } from './popular/reducer';
import { popularSagas } from './popular/workflows';
import { searchReducer } from './search/reducer';
import { searchSagas } from './search/workflows';

/** What the search screen needs of the store; to be called before it asks for anything. */
export function addSearchSlices() {
  getStore()?.injectReducer('popular', popularReducer);
  getStore()?.injectReducer('search', searchReducer);
  injectGeneratorSaga('popular', popularSagas);
  injectGeneratorSaga('search', searchSagas);
}
