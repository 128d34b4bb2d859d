import type { Saga } from 'redux-saga';
import { api, dataOf } from '../core/api';
import { latest } from '../core/workflows';
import { type AccountProfile, ProfileActions } from './actions';

export const fetchProfile = () => dataOf(api.get<AccountProfile>('/user/profile'));

export const profileSagas: Saga[] = [
  latest(ProfileActions.fetchProfileRequest, {
    async request() {
      const profile = await fetchProfile();
      // The body of an error may come with a status that says otherwise.
      if (!profile || 'status' in profile) throw new Error('The platform sent no profile');
      return profile;
    },
    success: ProfileActions.fetchProfileSuccess,
    failure: () => ProfileActions.fetchProfileFailure(),
  }),
];
