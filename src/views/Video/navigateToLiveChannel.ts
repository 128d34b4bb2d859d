import { getErrorLabel } from '../../alerts/getErrorLabel';
import { showNotice } from '../../alerts/showNotice';
import { getContentInfo } from '../../lib/store/content/contentInfo';
import type { Id } from '../../lib/store/content/model';
import { PendingPress } from '../PendingPress';
import { type AdConfig, playVideoHandler } from './playEntry';

interface Request {
  content: { id: Id; type: string };
  adConfig?: AdConfig;
}

/**
 * Requests the current state of a channel and opens the player, or shows a message if the request
 * fails. Does neither if the viewer has pressed another key or left the screen in the meantime.
 */
export async function navigateToLiveChannel({ content: { id, type }, adConfig }: Request) {
  // Ignore further presses on the same channel while its data is being requested.
  if (PendingPress.isPending(id)) return;
  const press = new PendingPress(id);
  const info = await getContentInfo(id, type);
  const { isAwaited } = press;
  press.dispose();
  if (!isAwaited) return;
  if (info) playVideoHandler({ ...info, adConfig });
  else showNotice(getErrorLabel());
}
