import { getContentInfo } from '../../lib/store/content/contentInfo';
import type { Id } from '../../lib/store/content/model';
import { ChannelPress } from './ChannelPress';
import { type AdConfig, playVideoHandler } from './playEntry';

interface Request {
  content: { id: Id; type: string };
  adConfig?: AdConfig;
}

/**
 * Plays a channel as it stands now, unless the viewer has gone on before the answer. A channel that cannot
 * be looked up is left alone.
 */
export async function navigateToLiveChannel({ content: { id, type }, adConfig }: Request) {
  // An impatient second press changes nothing.
  if (ChannelPress.isPending(id)) return;
  const press = new ChannelPress(id);
  const info = await getContentInfo(id, type);
  const { isAwaited } = press;
  press.end();
  if (info && isAwaited) playVideoHandler({ ...info, adConfig });
}
