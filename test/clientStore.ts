import { END } from 'redux-saga';
import { onTestFinished } from 'vitest';
import { createAppStore } from '../src/lib/store/store';

/**
 * Creates the client's store and stops its workflows when the test has finished. Without that, a
 * workflow that retries would go on sending requests during other tests.
 */
export function createClientStore() {
  const store = createAppStore();
  // Tests may replace the method of the store.
  const { dispatch } = store;
  onTestFinished(() => void dispatch(END));
  return store;
}
