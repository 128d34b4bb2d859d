import './page.css';
import { AppRegistry } from 'react-native';
import { connectRemote } from './remote';
import { applyTextDirection } from './textDirection';

/** Puts the registered component on the screen and connects the remote to it. */
export function showRoot(name: string) {
  applyTextDirection();
  connectRemote();
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
}
