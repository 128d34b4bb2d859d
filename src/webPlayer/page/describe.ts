import { $http } from '../../foundation/http/client';
import { noop } from '../../foundation/values';
import type { Video } from './choices';

interface Description {
  title?: string;
  thumbnailUrl?: string;
}

/** What the platform says about a video. It plays without that, too. */
export async function describe({ id, isLive }: Video): Promise<Description> {
  const answer = await $http.get<Description>(`/${isLive ? 'event' : 'vod'}/${id}`).catch(noop);
  return answer?.parsedData ?? {};
}
