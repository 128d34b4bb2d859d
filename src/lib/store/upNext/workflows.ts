import type { Id } from '../content/model';
import { api, dataOf } from '../core/api';
import { latest, workflow } from '../core/workflows';
import { untilSessionEnd } from '../video/untilSessionEnd';
import { UpNextActions, type UpNextAnswer, type UpNextRequest } from './actions';

const createPath = (...parts: (string | Id | undefined)[]) =>
  `/${parts.map((part) => encodeURIComponent(part ?? '')).join('/')}`;

/**
 * Returns the endpoint for the videos before and after a video in its playlist or watchlist. If the
 * request contains no such list, the service chooses the videos.
 */
function getEndpoint({ videoId, playlistId, watchlistId, watchlistOwnerId }: UpNextRequest) {
  if (playlistId) {
    return {
      version: 'v4',
      path: createPath('playlist', playlistId, 'adjacentTo', videoId),
    } as const;
  }
  if (watchlistId && watchlistOwnerId) {
    const list = ['user', 'watchlist', watchlistOwnerId, watchlistId];
    return { version: 'v3', path: createPath(...list, 'adjacentTo', videoId) } as const;
  }
  return { version: 'v4', path: createPath('vod', videoId, 'adjacent') } as const;
}

export function getUpNext(request: UpNextRequest): Promise<UpNextAnswer> {
  const { version, path } = getEndpoint(request);
  const { size = 5 } = request;
  return dataOf(api.get<UpNextAnswer>(path, { version, queryParams: { size } }));
}

export const upNextSagas = [
  latest(
    UpNextActions.fetchRequest,
    untilSessionEnd(
      workflow({
        name: 'content:saga:handleFetchUpNextRequest',
        request: getUpNext,
        success: (answer, { sessionId }) => UpNextActions.fetchSuccess({ ...answer, sessionId }),
        failure: (_, request) => UpNextActions.fetchFailure(request),
      }),
    ),
  ),
];
