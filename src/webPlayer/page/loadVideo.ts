import { $http } from '../../foundation/http/client';
import { noop } from '../../foundation/values';
import type { Player } from '../engine/core/Player';
import { loadPreviews } from '../engine/core/plugins/loadPreviews';
import type { CustomData, MediaMetadata } from '../engine/core/types';
import { createVelmoraSource } from '../engine/sourceResolver/createVelmoraSource';
import { serviceClient } from '../engine/sourceResolver/serviceClient';
import { resolveStreamInfo } from '../engine/sourceResolver/streamInfo';
import type { StreamInfo } from '../engine/sourceResolver/types';
import type { Video } from './choices';
import { engine } from './urlParameters';

interface Description {
  title?: string;
  thumbnailUrl?: string;
}

/**
 * Returns the title and the poster of a video. Both are undefined if the request fails: the video can
 * be played without them.
 */
export async function fetchMetadata({ id, isLive }: Video): Promise<MediaMetadata> {
  const response = await $http.get<Description>(`/${isLive ? 'event' : 'vod'}/${id}`).catch(noop);
  const { title, thumbnailUrl: posterUrl } = response?.parsedData ?? {};
  return { title, posterUrl };
}

interface Streams extends StreamInfo, Pick<CustomData, 'annotations'> {
  /** URL of the BIF file with the thumbnails of the video. */
  thumbnailsPreview?: string;
}

/** Loads a video with its chapters and thumbnails. If this fails, the player sends an error event. */
export async function loadVideo(player: Player, video: Video, metadata: MediaMetadata) {
  const { id, isLive = false } = video;
  const request = { customData: { isLive }, http: serviceClient, id };
  const value: Streams | undefined = await resolveStreamInfo(request).catch(() => undefined);
  const resolvedData = value && { streamInfo: { value, allowedUses: 1 } };
  const source = createVelmoraSource(id, { isLive, resolvedData, ...engine.streams });
  const customData = { annotations: value?.annotations };
  player.load({ source, metadata, customData }).catch(noop);
  loadPreviews(player, value?.thumbnailsPreview);
}
