import type { Saga } from 'redux-saga';
import { pageFetcher } from '../core/records';
import { every } from '../core/workflows';
import { SeasonActions } from '../season/actions';
import { SeriesActions, type SeriesRecord } from './actions';
import { SeriesSelectors } from './selectors';

export const SeriesApi = { getById: pageFetcher<SeriesRecord>('/series') };

export const seriesSagas: Saga[] = [
  every(SeriesActions.fetchRequest, {
    name: 'series:saga:handleFetchSeriesRequest',
    request: ({ seriesId, rpp }) => SeriesApi.getById(seriesId, { rpp }),
    subject: ({ seriesId }) => `series ${seriesId}`,
    success(answer, { shouldFetchFirstSeason }) {
      const seasonId = shouldFetchFirstSeason && answer.seasons?.[0]?.id;
      return [
        SeriesActions.fetchSuccess(answer),
        ...(seasonId ? [SeasonActions.fetchRequest({ seasonId })] : []),
      ];
    },
    failure: () => SeriesActions.fetchFailure(),
  }),
  every(SeriesActions.fetchNextRequest, {
    name: 'series:saga:handleFetchNextSeriesRequest',
    async request({ seriesId, rpp }, state) {
      const paging = SeriesSelectors.getSeriesById(state, seriesId)?.paging;
      if (!paging?.moreDataAvailable) return undefined;
      return SeriesApi.getById(seriesId, { lastSeen: paging.lastSeen, rpp });
    },
    subject: ({ seriesId }) => `series ${seriesId}`,
    isNextPage: true,
    success: (answer) => answer && SeriesActions.fetchNextSuccess(answer),
    failure: () => SeriesActions.fetchFailure(),
  }),
  every(SeriesActions.setSeriesView, {
    name: 'series:saga:setSeriesViewResponse',
    request: ({ id, seasons }) => ({ id, seasons: seasons.items, paging: seasons.paging }),
    success: SeriesActions.fetchSuccess,
  }),
];
