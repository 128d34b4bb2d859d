import type { Player } from '../Player';
import { isBifPlugin } from './BifPlugin';

/** The small pictures of the video that is loaded, for a viewer who searches. It plays without them, too. */
export async function loadPreviews(player?: Player, url?: string) {
  if (!url) return;
  const getSource = () => player?.getMediaInfo()?.source;
  const source = getSource();
  try {
    const plugin = player?.findPlugin(isBifPlugin);
    if (!plugin) throw new Error('BifPlugin is not available!');
    const answer = await fetch(url);
    if (!answer.ok) throw new Error(`The pictures were answered with ${answer.status}`);
    const bytes = new Uint8Array(await answer.arrayBuffer());
    // Another video may have come meanwhile.
    if (source === getSource()) plugin.loadBif(bytes);
  } catch (error) {
    console.warn('Failed to process BIF', error);
  }
}
