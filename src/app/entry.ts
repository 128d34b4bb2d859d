import { AppRegistry } from 'react-native';
import { Platform } from '../platform/Platform';
import { showRoot } from '../platform/root';

Platform.setup();

// What the screens load reads the locale at once, so it must not be loaded before.
const { BaseApp } = await import('./BaseApp');
AppRegistry.registerComponent('App', () => BaseApp);
showRoot('App');
