import { noop } from '../../../foundation/values';
import { withoutNulls } from '../../../foundation/withoutNulls';
import type { HttpClient } from './platformClient';
import type { StreamInfo, VelmoraCustomData } from './types';

const Endpoints = { LIVE: '/stream', VOD: '/stream/vod' } as const;

/** In milliseconds. */
const PATIENCE = 10_000;

interface PlayerUrl {
  playerUrlCallback?: string;
}

/** Asks where the streams of a video are told. Those of films are known to another version. */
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

/** A service on this very machine has no certificate. */
const isOnThisMachine = (url: string) =>
  ['localhost', '127.0.0.1', '[::1]'].includes(new URL(url).hostname);

export async function getStreamInfo(url: string, isLive: boolean): Promise<StreamInfo> {
  const secure = isOnThisMachine(url) ? url : url.replace(/http:/gi, 'https:');
  // With it, a live event can be watched from its beginning.
  const dvr = `${secure.includes('?') ? '&' : '?'}dvr=true`;
  const answer = await fetch(isLive ? secure + dvr : secure, {
    signal: AbortSignal.timeout(PATIENCE),
  }).catch(noop);
  const info = answer?.ok && (await answer.json().catch(noop));
  if (!info) throw new Error('Failed to get video url!');
  return withoutNulls(info);
}

/** Counts the use, so that whoever loads the same source again gets fresh addresses. */
function getResolvedStreamInfo({ resolvedData }: VelmoraCustomData): StreamInfo | undefined {
  const info = resolvedData?.streamInfo;
  if (!info) return undefined;
  const { allowedUses = 1, expiry } = info;
  if (allowedUses <= 0 || (expiry && expiry.getTime() <= Date.now())) return undefined;
  if (info.allowedUses) info.allowedUses -= 1;
  return info.value;
}

interface Wanted {
  customData: VelmoraCustomData;
  http: HttpClient;
  id: string;
}

export async function resolveStreamInfo({ customData, http, id }: Wanted): Promise<StreamInfo> {
  const known = getResolvedStreamInfo(customData);
  if (known) return known;
  const { isLive = false } = customData;
  const { playerUrlCallback } = await getPlayerUrlCallback(http, id, isLive);
  if (!playerUrlCallback) throw new Error('The platform names no streams of this video');
  return getStreamInfo(playerUrlCallback, isLive);
}
