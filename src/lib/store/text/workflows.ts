import type { Saga } from 'redux-saga';
import { api, dataOf } from '../core/api';
import { every } from '../core/workflows';
import { TextActions, type Texts } from './actions';

export const TextApi = {
  get: (keys: string[]) => dataOf(api.post<Texts>('/texts', { body: keys })),
};

export const textSagas: Saga[] = [
  every(TextActions.fetchRequest, {
    request: TextApi.get,
    success: TextActions.fetchSuccess,
    failure(error) {
      console.debug('>>> ktx-tessel:text:saga:handleFetchTextRequest:err', error);
      return TextActions.fetchFailure();
    },
  }),
];
