import { getStore, injectGeneratorSaga } from './core/holder';
import { upNextReducer } from './upNext/reducer';
import { upNextSagas } from './upNext/workflows';
import { videoReducer } from './video/reducer';
import { videoSagas } from './video/workflows';

/** What the player needs of the store; to be called before its first session. */
export function addPlaybackSlices() {
  getStore()?.injectReducer('upNext', upNextReducer);
  getStore()?.injectReducer('video', videoReducer);
  injectGeneratorSaga('upNext', upNextSagas);
  injectGeneratorSaga('video', videoSagas);
}
