import type { Player } from '../Player';
import { isBifPlugin } from './BifPlugin';

/**
 * Loads the thumbnails that are displayed while the viewer seeks. A failure is only logged: the video
 * plays without them.
 */
export async function loadPreviews(player?: Player, url?: string) {
  if (!url) return;
  const getSource = () => player?.getMediaInfo()?.source;
  const source = getSource();
  try {
    const plugin = player?.findPlugin(isBifPlugin);
    if (!plugin) throw new Error('BifPlugin is not available!');
    const response = await fetch(url);
    if (!response.ok)
      throw new Error(`The request for the thumbnails failed with status ${response.status}`);
    const bytes = new Uint8Array(await response.arrayBuffer());
    // Ignore the file if another video has been loaded in the meantime.
    if (source === getSource()) plugin.loadBif(bytes);
  } catch (error) {
    console.warn('Failed to process BIF', error);
  }
}
