import { call, delay, put, race, select, take } from 'redux-saga/effects';
import { appState } from '../../../platform/appState';
import { ContentActions } from '../content/actions';
import type { Id } from '../content/model';
import { getContentEndpoint } from '../content/playback';
import { ContentSelectors } from '../content/selectors';
import { EContentType, OriginalBucketType } from '../content/vocabulary';
import { findRecentPosition } from '../content/watchedFilms';
import { handleFetchContentById } from '../content/workflows';
import type { AppState } from '../slices';
import { VideoActions } from './actions';

/**
 * Delays before the requests for a position that the service doesn't send yet, in milliseconds. Some
 * services never save it, for example if the viewer has watched only some seconds.
 */
const DELAYS_MS = [5000, 8000, 12_000, 18_000];

/**
 * Whether the store contains the position of a film only because this device remembers it: the film's
 * own record hasn't contained it so far. Other responses don't count, because they may be newer.
 */
function isOutdated(id: Id, state: AppState) {
  const position = findRecentPosition(id);
  const { watchProgress } = ContentSelectors.getContent(state, id, EContentType.VOD) ?? {};
  if (!position || position.value !== watchProgress) return false;
  const path = `${getContentEndpoint(EContentType.VOD, 'getData')}/${id} `;
  return !position.seenAt.some((address) => address.startsWith(path));
}

function* pollUntilSent(id: Id) {
  if (!isOutdated(id, yield select())) return;
  for (const time of DELAYS_MS) {
    yield delay(time);
    // The sections are reloaded when the viewer returns to the client.
    if (appState() === 'background') return;
    yield call(handleFetchContentById, {
      type: ContentActions.fetchContentByIdRequest.type,
      payload: { id, type: EContentType.VOD, force: true },
    });
    if (!isOutdated(id, yield select())) {
      yield put(ContentActions.renewRowsRequest({ type: OriginalBucketType.VOD_RESUME }));
      return;
    }
  }
}

/** Handles `pollPosition`. Stops when the viewer starts another video, because leaving it polls again. */
export function* pollPosition({ payload: { id } }: { payload: { id: Id } }): Generator {
  yield race([call(pollUntilSent, id), take(VideoActions.createVideoSessionRequest.type)]);
}
