import type { Id } from '../content/model';
import { getContentEndpoint } from '../content/playback';
import { isContentLive } from '../content/predicates';
import { EContentType } from '../content/vocabulary';
import type { WithCallback } from '../core/actions';
import { api, dataOf, httpService, requireResponse } from '../core/api';
import { failureOf, isPermanentRejection } from '../core/failures';
import type { PlaybackInfo } from './streams';

/** Other kinds of streams are known to the client's own version alone. */
const onVersion3: (string | undefined)[] = [EContentType.VOD, EContentType.VOD_VIDEO];

interface Item extends WithCallback {
  id: Id;
  type?: string;
}

async function findCallback({ id, type }: Item): Promise<string> {
  const path = `${getContentEndpoint(type, 'getPlaybackUrl')}/${encodeURIComponent(id)}`;
  const version = onVersion3.includes(type) ? 'v3' : undefined;
  const { playerUrlCallback } = await dataOf(
    api.get<{ playerUrlCallback?: string }>(path, { version }),
  );
  if (!playerUrlCallback) throw new Error('The platform names no place for the playback details');
  return playerUrlCallback;
}

/** A live event can be watched from its beginning. */
export const withDvr = (url: string) => `${url}${url.includes('?') ? '&' : '?'}dvr=true`;

/** Over an open line, the session's token goes to the service's own host alone. */
function mayHaveSession(url: string): boolean {
  const { baseUrl } = httpService();
  const { protocol, origin } = new URL(url, baseUrl);
  return protocol === 'https:' || origin === new URL(baseUrl).origin;
}

/** What is found at an address that the service gave out, on whichever host. */
export const playbackDetailsAt = <Details>(url: string) =>
  dataOf(requireResponse(httpService().fetch<Details>(url, { useAuth: mayHaveSession(url) })));

/** How an item is played, as the service says; nothing when that cannot be learnt now. */
export async function getPlaybackInfo(
  item: Item,
  playerUrlCallback?: string,
): Promise<PlaybackInfo | undefined> {
  try {
    const callback = playerUrlCallback || (await findCallback(item));
    const url = isContentLive(item) ? withDvr(callback) : callback;
    return await playbackDetailsAt<PlaybackInfo>(url);
  } catch (error) {
    // The answer itself holds the address, and with it the ticket to the streams.
    const failure = failureOf(error);
    console.warn('The playback details are missing', failure);
    // The streams of an event come later than the event itself: until then, this says nothing of them.
    if (!isContentLive(item)) item.callback?.(false, failure);
    return isPermanentRejection(failure) ? {} : undefined;
  }
}

export const VideoApi = { getPlaybackInfo };
