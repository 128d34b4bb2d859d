import { put } from 'redux-saga/effects';
import { ContentApi } from '../content/api';
import { api, dataOf } from '../core/api';
import { every } from '../core/workflows';
import {
  LiveEventActions,
  type LiveEventChange,
  type LiveEventsAnswer,
  type LiveEventsQuery,
} from './actions';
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
    return answer;
  },
  getById: ContentApi.getById,
};

export const liveEventSagas = [
  every(LiveEventActions.fetchRequest, {
    name: 'liveEvent:saga:handleFetchLiveEventRequest',
    request: LiveEventApi.get,
    subject: () => 'live events',
    success: LiveEventActions.fetchSuccess,
    failure: () => LiveEventActions.fetchFailure(),
  }),
  every(LiveEventActions.fetchNextPageRequest, {
    name: 'liveEvent:saga:handleFetchLiveEventNextPageRequest',
    request: LiveEventApi.get,
    subject: () => 'live events',
    isNextPage: true,
    success: LiveEventActions.fetchNextPageSuccess,
    failure: () => LiveEventActions.fetchFailure(),
  }),

  every(LiveEventActions.addEvent, function* ({ payload }: { payload: LiveEventChange }) {
    const { content, shouldUpdateContent } = payload;
    if (!content?.id) return;
    if (shouldUpdateContent) yield put(LiveEventActions.addedEvent(content));
    renewLiveEvents();
  }),
  every(LiveEventActions.removeEvent, function* ({ payload }: { payload: LiveEventChange }) {
    const { content, shouldUpdateContent } = payload;
    if (!content?.id) return;
    if (shouldUpdateContent) yield put(LiveEventActions.removedEvent(content.id));
    renewLiveEvents();
  }),
];
