import { AppRegistry } from 'react-native';
import { isGalleryWanted } from '../platform/developerTools';
import { Platform } from '../platform/Platform';
import { showRoot } from '../platform/root';

Platform.setup();

/**
 * Loads the client's code. Call this after `Platform.setup()`: many modules read the locale as soon as
 * they are loaded.
 */
async function loadApp() {
  if (import.meta.env.DEV && isGalleryWanted()) {
    return (await import('../screens/Gallery/Gallery')).Gallery;
  }
  return (await import('./BaseApp')).BaseApp;
}

// Don't use a top-level `await`, which older browsers don't support.
loadApp().then((App) => {
  AppRegistry.registerComponent('App', () => App);
  showRoot('App');
});
