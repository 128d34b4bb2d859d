import type { Saga } from 'redux-saga';
import { pageOf } from '../core/records';
import { every, tellOutcome } from '../core/workflows';
import { SeasonActions, type SeasonRecord } from './actions';
import { SeasonSelectors } from './selectors';

export const SeasonApi = { get: pageOf<SeasonRecord>('/season') };

export const seasonSagas: Saga[] = [
  every(SeasonActions.fetchRequest, {
    name: 'season:saga:handleFetchSeasonRequest',
    ask: ({ seasonId, rpp }) => SeasonApi.get(seasonId, { rpp }),
    subject: ({ seasonId }) => `season ${seasonId}`,
    success: SeasonActions.fetchSuccess,
    failure: () => SeasonActions.fetchFailure(),
    ...tellOutcome,
  }),
  every(SeasonActions.fetchNextRequest, {
    name: 'season:saga:handleFetchNextSeasonRequest',
    async ask({ seasonId, rpp }, state) {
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
