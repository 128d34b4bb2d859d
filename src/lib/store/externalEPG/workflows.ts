/*
 * Loads schedules of live events, the first page and further ones with the same function. The
 * cursor for a further page has to be in the action, since nothing is read from the store here.
 */
import type { Saga } from 'redux-saga';
import { api, dataOf } from '../core/api';
import { every, latest } from '../core/workflows';
import { ExternalEPGActions, type ExternalTableAnswer } from './actions';

/**
 * Times are sent as numbers, not as ISO dates. For example, `fromTs` 0, `toTs` 9 and `epgId` "a b"
 * become "toTs=9&epgId=a+b".
 */
export const getExternalEPG = (query: object) => {
  const given = Object.entries(query).flatMap(([name, value]) =>
    value ? [[name, String(value)]] : [],
  );
  return dataOf(
    api.get<ExternalTableAnswer>('/external-table/epg', {
      version: 'v3',
      queryParams: Object.fromEntries(given),
    }),
  );
};

export const externalEPGSagas: Saga[] = [
  latest(ExternalEPGActions.fetchRequest, {
    name: 'content:saga:handleFetchEPGRequest',
    request: getExternalEPG,
    success: ExternalEPGActions.fetchSuccess,
    failure: () => ExternalEPGActions.fetchFailure(),
  }),
  every(ExternalEPGActions.fetchNextPageRequest, {
    name: 'content:saga:handleFetchEPGNextPageRequest',
    request: getExternalEPG,
    success: ExternalEPGActions.fetchNextPageSuccess,
    failure: () => ExternalEPGActions.fetchFailure(),
  }),
];
