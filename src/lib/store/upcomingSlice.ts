import { contentReducer } from './content/reducer';
import { getStore, injectGeneratorSaga } from './core/holder';
import { upcomingReducer } from './upcoming/reducer';
import { upcomingSagas } from './upcoming/workflows';

/** What the page for guests needs of the store; to be called before it asks for anything. */
export function addUpcomingSlice() {
  // The events stand there, and a realm that was closed when the client started has none yet.
  getStore()?.injectReducer('content', contentReducer);
  getStore()?.injectReducer('upcoming', upcomingReducer);
  injectGeneratorSaga('upcoming', upcomingSagas);
}
