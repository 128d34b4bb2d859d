import { getStore, injectGeneratorSaga } from './core/holder';
import { upNextReducer } from './upNext/reducer';
import { upNextSagas } from './upNext/workflows';
import { videoReducer } from './video/reducer';
import { videoSagas } from './video/workflows';

/** Adds the slices that the player needs. Must be called before the first playback session starts. */
export function addPlaybackSlices() {
  getStore()?.injectReducer('upNext', upNextReducer);
  getStore()?.injectReducer('video', videoReducer);
  injectGeneratorSaga('upNext', upNextSagas);
  injectGeneratorSaga('video', videoSagas);
}
