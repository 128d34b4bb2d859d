import { getContentInfo } from '../../lib/store/content/contentInfo';
import type { Id } from '../../lib/store/content/model';
import { type AdConfig, playVideoHandler } from './playEntry';

interface Request {
  content: { id: Id; type: string };
  adConfig?: AdConfig;
}

/** Plays a channel as it stands now; one that cannot be looked up is left alone. */
export async function navigateToLiveChannel({ content, adConfig }: Request) {
  const info = await getContentInfo(content.id, content.type);
  if (info) playVideoHandler({ ...info, adConfig });
}
