import { noop } from '../../../foundation/values';
import { withoutNulls } from '../../../foundation/withoutNulls';
import type { HttpClient } from './serviceClient';
import type { StreamInfo, VelmoraCustomData } from './types';

const Endpoints = { LIVE: '/stream', VOD: '/stream/vod' } as const;

const TIMEOUT_MS = 10_000;

interface PlayerUrl {
  playerUrlCallback?: string;
}

/**
 * Requests the URL from which the list of a video's streams is loaded. For films, only version 3 of the
 * service's API returns this URL.
 */
const getPlayerUrlCallback = (http: HttpClient, id: string, isLive: boolean) =>
  isLive
    ? http.get<PlayerUrl>(Endpoints.LIVE, {
        eventId: id,
        sportId: 0,
        propertyId: 0,
        tournamentId: 0,
        displayGeoblockedLive: 'false',
      })
    : http.get<PlayerUrl>(
        `${http.baseUrl.replace(/v\d$/, 'v3')}${Endpoints.VOD}/${encodeURIComponent(id)}`,
      );

/** Whether the service runs on this computer, where it has no certificate for HTTPS. */
const isLocal = (url: string) =>
  ['localhost', '127.0.0.1', '[::1]'].includes(new URL(url).hostname);

export async function getStreamInfo(url: string, isLive: boolean): Promise<StreamInfo> {
  const secureUrl = isLocal(url) ? url : url.replace(/http:/gi, 'https:');
  // Request a stream that lets the viewer seek back to the beginning of a live event.
  const dvrParameter = `${secureUrl.includes('?') ? '&' : '?'}dvr=true`;
  const response = await fetch(isLive ? secureUrl + dvrParameter : secureUrl, {
    signal: AbortSignal.timeout(TIMEOUT_MS),
  }).catch(noop);
  const info = response?.ok && (await response.json().catch(noop));
  if (!info) throw new Error('Failed to get video url!');
  return withoutNulls(info);
}

/**
 * Returns the streams that the client has already loaded, and counts this as one use of them. Returns
 * undefined if they have expired or no use is left.
 */
function getResolvedStreamInfo({ resolvedData }: VelmoraCustomData): StreamInfo | undefined {
  const info = resolvedData?.streamInfo;
  if (!info) return undefined;
  const { allowedUses = 1, expiry } = info;
  if (allowedUses <= 0 || (expiry && expiry.getTime() <= Date.now())) return undefined;
  if (info.allowedUses) info.allowedUses -= 1;
  return info.value;
}

interface StreamInfoRequest {
  customData: VelmoraCustomData;
  http: HttpClient;
  id: string;
}

async function requestStreamInfo({ customData, http, id }: StreamInfoRequest) {
  const { isLive = false } = customData;
  const { playerUrlCallback } = await getPlayerUrlCallback(http, id, isLive);
  if (!playerUrlCallback) throw new Error('The service returned no streams for this video');
  return getStreamInfo(playerUrlCallback, isLive);
}

export async function resolveStreamInfo(request: StreamInfoRequest): Promise<StreamInfo> {
  const { customData } = request;
  const resolved = getResolvedStreamInfo(customData);
  if (resolved) return resolved;
  return requestStreamInfo(request).catch((error) => {
    // Use the previous streams if the request fails: their URLs are usually still valid, and a video
    // that is loaded again must not end because of the service.
    const previous = customData.resolvedData?.streamInfo?.value;
    if (!previous) throw error;
    return previous;
  });
}
