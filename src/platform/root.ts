import './page.css';
import { AppRegistry } from 'react-native';
import { configuration } from '../../config/build';
import { connectRemote } from './remote';
import { applyTextDirection } from './textDirection';

/** Otherwise the first text of each font would wait for it, and all others be laid out anew. */
function loadFonts() {
  // A line without a text asks for the Latin letters alone.
  for (const { family } of document.fonts) document.fonts.load(`1em ${family}`).catch(() => {});
}

/** Puts the registered component on the screen and connects the remote to it. */
export function showRoot(name: string) {
  applyTextDirection();
  connectRemote(configuration.REMOTE_INPUTS_MAP);
  loadFonts();
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
}
