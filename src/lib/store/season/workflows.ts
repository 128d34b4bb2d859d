import type { Saga } from 'redux-saga';
import { pageFetcher } from '../core/records';
import { every, reportOutcome } from '../core/workflows';
import { SeasonActions, type SeasonRecord } from './actions';
import { SeasonSelectors } from './selectors';

export const SeasonApi = { get: pageFetcher<SeasonRecord>('/season') };

export const seasonSagas: Saga[] = [
  every(SeasonActions.fetchRequest, {
    name: 'season:saga:handleFetchSeasonRequest',
    request: ({ seasonId, rpp }) => SeasonApi.get(seasonId, { rpp }),
    subject: ({ seasonId }) => `season ${seasonId}`,
    success: SeasonActions.fetchSuccess,
    failure: () => SeasonActions.fetchFailure(),
    ...reportOutcome,
  }),
  every(SeasonActions.fetchNextRequest, {
    name: 'season:saga:handleFetchNextSeasonRequest',
    async request({ seasonId, rpp }, state) {
      const season = SeasonSelectors.getSeasonById(state, seasonId);
      if (!season?.paging.moreDataAvailable) return undefined;
      return SeasonApi.get(seasonId, { lastSeen: season.paging.lastSeen, rpp });
    },
    subject: ({ seasonId }) => `season ${seasonId}`,
    isNextPage: true,
    success: (answer) => answer && SeasonActions.fetchNextSuccess(answer),
    failure: () => SeasonActions.fetchFailure(),
  }),
];
