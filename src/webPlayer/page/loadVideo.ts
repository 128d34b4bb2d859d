import { $http } from '../../foundation/http/client';
import { noop } from '../../foundation/values';
import type { Player } from '../engine/core/Player';
import { loadPreviews } from '../engine/core/plugins/loadPreviews';
import type { CustomData, MediaMetadata } from '../engine/core/types';
import { createVelmoraSource } from '../engine/sourceResolver/createVelmoraSource';
import { serviceClient } from '../engine/sourceResolver/serviceClient';
import { resolveStreamInfo } from '../engine/sourceResolver/streamInfo';
import type { StreamInfo } from '../engine/sourceResolver/types';
import { engine } from './asked';
import type { Video } from './choices';

interface Description {
  title?: string;
  thumbnailUrl?: string;
}

/** What the viewer reads about a video. It plays without that, too. */
export async function describe({ id, isLive }: Video): Promise<MediaMetadata> {
  const answer = await $http.get<Description>(`/${isLive ? 'event' : 'vod'}/${id}`).catch(noop);
  const { title, thumbnailUrl: posterUrl } = answer?.parsedData ?? {};
  return { title, posterUrl };
}

interface Streams extends StreamInfo, Pick<CustomData, 'annotations'> {
  /** The file with the small pictures. */
  thumbnailsPreview?: string;
}

/** Loads a video with its chapters and small pictures. What goes wrong, the player tells. */
export async function loadVideo(player: Player, video: Video, metadata: MediaMetadata) {
  const { id, isLive = false } = video;
  const wanted = { customData: { isLive }, http: serviceClient, id };
  const value: Streams | undefined = await resolveStreamInfo(wanted).catch(() => undefined);
  const resolvedData = value && { streamInfo: { value, allowedUses: 1 } };
  const source = createVelmoraSource(id, { isLive, resolvedData, ...engine.streams });
  const customData = { annotations: value?.annotations };
  player.load({ source, metadata, customData }).catch(noop);
  loadPreviews(player, value?.thumbnailsPreview);
}
