/*
 * Shows a screen whose component always throws while rendering, so that `ErrorBoundary` has an
 * error to handle.
 */
import { AppRegistry } from 'react-native';
import { ErrorBoundary } from '../../src/focus/ErrorBoundary';
import { showRoot } from '../../src/platform/root';

function Broken(): never {
  throw new Error('This screen cannot be rendered');
}

AppRegistry.registerComponent('App', () => () => (
  <ErrorBoundary>
    <Broken />
  </ErrorBoundary>
));
showRoot('App');
