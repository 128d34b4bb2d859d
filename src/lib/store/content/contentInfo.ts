import { ContentApi } from './api';
import type { ContentItem, Id } from './model';
import { getVideoPlaybackState } from './playback';
import type { VideoStates } from './vocabulary';

export interface ContentInfo {
  content: Pick<ContentItem, 'id' | 'type'> & { subEvents: object[]; state: VideoStates };
}

/** What playing an item depends on, as it stands at the service now. */
export async function getContentInfo(id: Id, type: string): Promise<ContentInfo | undefined> {
  try {
    const item = await ContentApi.getById({ id, type });
    const { subEvents = [] } = item;
    const state = getVideoPlaybackState(item);
    return { content: { id: item.id, type: item.type, subEvents, state } };
  } catch (error) {
    console.warn('Failed to look up what was to be played', error);
    return undefined;
  }
}
