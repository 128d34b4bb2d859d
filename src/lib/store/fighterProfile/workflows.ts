import type { Saga } from 'redux-saga';
import { api, dataOf } from '../core/api';
import { latest } from '../core/workflows';
import { FighterProfileActions } from './actions';
import type { FighterProfileRecord } from './model';

type FighterId = number | string;

const PATH = '/external-table/mma/fighter/profiles';

export const FighterProfileApi = {
  /**
   * Returns the data of two fighters, or undefined if the request fails: a bout can also be displayed
   * without statistics.
   */
  async getProfiles(id1: FighterId, id2: FighterId, external?: boolean) {
    try {
      const path = external ? `${PATH}/external` : PATH;
      const queryParams = { id: [id1, id2] };
      return await dataOf(api.get<FighterProfileRecord[]>(path, { version: 'v4', queryParams }));
    } catch (error) {
      console.debug('error on getProfiles', error);
    }
  },
};

export const fighterProfileSagas: Saga[] = [
  latest(FighterProfileActions.fetch, {
    request: ({ fighterId1, fighterId2, withExternalIds }) =>
      FighterProfileApi.getProfiles(fighterId1, fighterId2, withExternalIds),
    success: FighterProfileActions.fetchSuccess,
    failure: () => FighterProfileActions.fetchFailure(),
  }),
];
