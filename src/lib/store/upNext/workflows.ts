import type { Id } from '../content/model';
import { api, dataOf } from '../core/api';
import { latest, workflow } from '../core/workflows';
import { untilSessionEnd } from '../video/untilSessionEnd';
import { UpNextActions, type UpNextAnswer, type UpNextRequest } from './actions';

const pathOf = (...parts: (string | Id | undefined)[]) =>
  `/${parts.map((part) => encodeURIComponent(part ?? '')).join('/')}`;

/** Where a video's neighbours are known: in its playlist, in a watchlist, or from itself. */
function placeOf({ videoId, playlistId, watchlistId, watchlistOwnerId }: UpNextRequest) {
  if (playlistId) {
    return { version: 'v4', path: pathOf('playlist', playlistId, 'adjacentTo', videoId) } as const;
  }
  if (watchlistId && watchlistOwnerId) {
    const list = ['user', 'watchlist', watchlistOwnerId, watchlistId];
    return { version: 'v3', path: pathOf(...list, 'adjacentTo', videoId) } as const;
  }
  return { version: 'v4', path: pathOf('vod', videoId, 'adjacent') } as const;
}

export function getUpNext(request: UpNextRequest): Promise<UpNextAnswer> {
  const { version, path } = placeOf(request);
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
