import { ContentApi } from './api';
import type { ContentItem, Id } from './model';
import { getVideoPlaybackState } from './playback';
import type { VideoStates } from './vocabulary';

export interface ContentInfo {
  content: Pick<ContentItem, 'id' | 'type'> & { subEvents: object[]; state: VideoStates };
}

/**
 * Requests an item and returns its playback state and its sub-events, such as the fights of a fight
 * night. Returns undefined if the request fails.
 */
export async function getContentInfo(id: Id, type: string): Promise<ContentInfo | undefined> {
  try {
    const item = await ContentApi.getById({ id, type });
    const { subEvents = [] } = item;
    const state = getVideoPlaybackState(item);
    return { content: { id: item.id, type: item.type, subEvents, state } };
  } catch (error) {
    console.warn('The item to be played could not be loaded', error);
    return undefined;
  }
}
