import { AppRegistry } from 'react-native';
import { isGalleryWanted } from '../platform/developerTools';
import { Platform } from '../platform/Platform';
import { showRoot } from '../platform/root';

Platform.setup();

// What the screens load reads the locale at once, so it must not be loaded before.
const App =
  import.meta.env.DEV && isGalleryWanted()
    ? (await import('../screens/Gallery/Gallery')).Gallery
    : (await import('./BaseApp')).BaseApp;
AppRegistry.registerComponent('App', () => App);
showRoot('App');
