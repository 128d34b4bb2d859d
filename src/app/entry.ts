import { AppRegistry } from 'react-native';
import { isGalleryWanted } from '../platform/developerTools';
import { Platform } from '../platform/Platform';
import { showRoot } from '../platform/root';

Platform.setup();

/** What the screens load reads the locale at once, so it must not be loaded before. */
async function loadApp() {
  if (import.meta.env.DEV && isGalleryWanted()) {
    return (await import('../screens/Gallery/Gallery')).Gallery;
  }
  return (await import('./BaseApp')).BaseApp;
}

// Older engines know no `await` at the top of a module.
loadApp().then((App) => {
  AppRegistry.registerComponent('App', () => App);
  showRoot('App');
});
