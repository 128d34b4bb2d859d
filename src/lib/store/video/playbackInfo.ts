import type { Id } from '../content/model';
import { getContentEndpoint } from '../content/playback';
import { isContentLive } from '../content/predicates';
import { EContentType } from '../content/vocabulary';
import type { WithCallback } from '../core/actions';
import { api, dataOf, httpService, requireResponse } from '../core/api';
import { failureOf, isPermanentRejection } from '../core/failures';
import type { PlaybackInfo } from './streams';

/** Types whose streams are requested with version 3 of the API. All others use the default version. */
const V3_TYPES: (string | undefined)[] = [EContentType.VOD, EContentType.VOD_VIDEO];

interface Item extends WithCallback {
  id: Id;
  type?: string;
}

async function fetchPlaybackUrl({ id, type }: Item): Promise<string> {
  const path = `${getContentEndpoint(type, 'getPlaybackUrl')}/${encodeURIComponent(id)}`;
  const version = V3_TYPES.includes(type) ? 'v3' : undefined;
  const { playerUrlCallback } = await dataOf(
    api.get<{ playerUrlCallback?: string }>(path, { version }),
  );
  if (!playerUrlCallback) throw new Error('The service returned no URL for the playback details');
  return playerUrlCallback;
}

/** Adds the parameter that lets viewers watch a live event from its start. */
export const withDvr = (url: string) => `${url}${url.includes('?') ? '&' : '?'}dvr=true`;

/**
 * Whether a request to this URL may contain the session token. Without HTTPS, only requests to the
 * service itself may contain it.
 */
function maySendToken(url: string): boolean {
  const { baseUrl } = httpService();
  const { protocol, origin } = new URL(url, baseUrl);
  return protocol === 'https:' || origin === new URL(baseUrl).origin;
}

/**
 * Requests playback details from a URL that the service has returned. The URL may be on another host,
 * so the session token is sent only if `maySendToken` allows it.
 */
export const fetchPlaybackDetails = <Details>(url: string) =>
  dataOf(requireResponse(httpService().fetch<Details>(url, { useAuth: maySendToken(url) })));

/**
 * Requests the streams of an item. Returns an empty object if the service permanently rejects the
 * request. Returns undefined after other failures, after which a retry may succeed.
 */
export async function getPlaybackInfo(
  item: Item,
  playerUrlCallback?: string,
): Promise<PlaybackInfo | undefined> {
  try {
    const callback = playerUrlCallback || (await fetchPlaybackUrl(item));
    const url = isContentLive(item) ? withDvr(callback) : callback;
    return await fetchPlaybackDetails<PlaybackInfo>(url);
  } catch (error) {
    // Log only the status and messages: the response contains the URL of the streams, with a token that
    // gives access to them.
    const failure = failureOf(error);
    console.warn('The playback details could not be loaded', failure);
    // Don't report this failure for live events, because they may not have a stream yet.
    if (!isContentLive(item)) item.callback?.(false, failure);
    return isPermanentRejection(failure) ? {} : undefined;
  }
}

export const VideoApi = { getPlaybackInfo };
