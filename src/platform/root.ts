import './page.css';
import { AppRegistry } from 'react-native';
import { configuration } from '../../config/build';
import { connectRemote } from './remote';
import { applyTextDirection } from './textDirection';

/**
 * Loads all fonts at start. Otherwise the first text in each font would be invisible until the font has
 * arrived, and the layout would change.
 */
function loadFonts() {
  // Load only the Latin characters of each font: `load` does this if it is called without a text. The
  // browser loads other characters when they are needed.
  for (const { family } of document.fonts) document.fonts.load(`1em ${family}`).catch(() => {});
}

/** Renders the registered component on the page and connects the remote. */
export function showRoot(name: string) {
  applyTextDirection();
  connectRemote(configuration.REMOTE_INPUTS_MAP);
  loadFonts();
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });
}
