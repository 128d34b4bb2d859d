import { contentReducer } from './content/reducer';
import { getStore, injectGeneratorSaga } from './core/holder';
import { upcomingReducer } from './upcoming/reducer';
import { upcomingSagas } from './upcoming/workflows';

/**
 * Adds the slices that the welcome page for guests needs. Must be called before that page sends
 * requests.
 */
export function addUpcomingSlice() {
  // Add the content slice as well, because it contains the events of the welcome page. It is missing if
  // the client started without a session.
  getStore()?.injectReducer('content', contentReducer);
  getStore()?.injectReducer('upcoming', upcomingReducer);
  injectGeneratorSaga('upcoming', upcomingSagas);
}
