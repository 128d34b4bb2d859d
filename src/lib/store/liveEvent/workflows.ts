/*
 * Loads live events and applies single additions and removals. Both fetch sagas send their query
 * through `getLiveEvents`, which checks the answer and then combines it with recently remembered
 * changes. The add and remove sagas record such a change, update the list if asked to, and finally
 * trigger a renewal.
 */
import { put, select } from 'redux-saga/effects';
import { ContentApi } from '../content/api';
import { ContentSelectors } from '../content/selectors';
import { api, dataOf } from '../core/api';
import { every } from '../core/workflows';
import type { AppState } from '../slices';
import {
  LiveEventActions,
  type LiveEventChange,
  type LiveEventsAnswer,
  type LiveEventsQuery,
} from './actions';
import { rememberLiveEvent, withRecentEvents } from './recentEvents';
import { renewLiveEvents } from './renewal';

export const LiveEventApi = {
  async get(query: LiveEventsQuery) {
    const answer = await dataOf(
      api.get<LiveEventsAnswer>('/event/live', { queryParams: { ...query } }),
    );
    // Some services leave out an empty list, so a page without events means that no event is live.
    // Treat any other response without a list as a failure.
    if (!answer?.events && !answer?.page) {
      throw new Error('The service sent no list of live events');
    }
    // `events` can still be undefined here if the service sent only `page`, so code that receives
    // the answer must allow for that.
    return answer;
  },
  getById: ContentApi.getById,
};

const getLiveEvents = async (query: LiveEventsQuery, state: AppState) =>
  withRecentEvents(await LiveEventApi.get(query), ContentSelectors.getContents(state));

export const liveEventSagas = [
  every(LiveEventActions.fetchRequest, {
    name: 'liveEvent:saga:handleFetchLiveEventRequest',
    request: getLiveEvents,
    subject: () => 'live events',
    success: LiveEventActions.fetchSuccess,
    failure: () => LiveEventActions.fetchFailure(),
  }),
  every(LiveEventActions.fetchNextPageRequest, {
    name: 'liveEvent:saga:handleFetchLiveEventNextPageRequest',
    request: getLiveEvents,
    subject: () => 'live events',
    isNextPage: true,
    success: LiveEventActions.fetchNextPageSuccess,
    // A failed next page ends in the same action as a failed first page, and the error itself
    // isn't passed on.
    failure: () => LiveEventActions.fetchFailure(),
  }),

  every(LiveEventActions.addEvent, function* ({ payload }: { payload: LiveEventChange }) {
    const { content, shouldUpdateContent } = payload;
    // Without an id, nothing is remembered and no renewal starts.
    if (!content?.id) return;
    // The change is remembered even if `shouldUpdateContent` is false. The flag only decides
    // whether the action below is dispatched.
    rememberLiveEvent(content.id, true, yield select(ContentSelectors.getContents));
    if (shouldUpdateContent) yield put(LiveEventActions.addedEvent(content));
    renewLiveEvents();
  }),
  every(LiveEventActions.removeEvent, function* ({ payload }: { payload: LiveEventChange }) {
    const { content, shouldUpdateContent } = payload;
    if (!content?.id) return;
    rememberLiveEvent(content.id, false, yield select(ContentSelectors.getContents));
    // Unlike an addition, which passes the whole content, a removal needs just the id.
    if (shouldUpdateContent) yield put(LiveEventActions.removedEvent(content.id));
    renewLiveEvents();
  }),
];
