import type { Saga } from 'redux-saga';
import { api, dataOf } from '../core/api';
import { latest } from '../core/workflows';
import { type AccountProfile, ProfileActions } from './actions';

export const fetchProfile = () => dataOf(api.get<AccountProfile>('/user/profile'));

export const profileSagas: Saga[] = [
  latest(ProfileActions.fetchProfileRequest, {
    async request() {
      const profile = await fetchProfile();
      // Also check the body: the service may send an error with the HTTP status 200.
      if (!profile || 'status' in profile) throw new Error('The service sent no profile');
      return profile;
    },
    success: ProfileActions.fetchProfileSuccess,
    failure: () => ProfileActions.fetchProfileFailure(),
  }),
];
