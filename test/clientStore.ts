import { END } from 'redux-saga';
import { onTestFinished } from 'vitest';
import { createAppStore } from '../src/lib/store/store';

/**
 * Creates the client's store and stops its workflows when the test has finished. Without that, a
 * workflow that retries would continue to send requests during other tests.
 */
export function createClientStore() {
  const store = createAppStore();
  // Keep the original function, because tests may replace the store's method.
  const { dispatch } = store;
  onTestFinished(() => void dispatch(END));
  return store;
}
