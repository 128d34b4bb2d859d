/*
 * Keeps the personal data of the account's owner and the progress of its request. A new request or
 * a failure keeps the data that was loaded before, while a success replaces it.
 */
import { on, reducerOf } from '../core/reducers';
import { type AccountProfile, ProfileActions } from './actions';

export interface ProfileState {
  data: AccountProfile;
  fetching: boolean;
  error: boolean;
}

/**
 * Uses empty values instead of undefined, so `data.name.fullName` can be read before the first
 * response.
 */
const initialState: ProfileState = {
  data: { contactEmail: '', createdDate: 0, id: '', name: { fullName: '' }, preferredLocale: '' },
  fetching: false,
  error: false,
};

export const profileReducer = reducerOf<ProfileState>(
  initialState,
  on(ProfileActions.fetchProfileRequest, (state) => ({ ...state, fetching: true, error: false })),
  on(ProfileActions.fetchProfileSuccess, (_, data) => ({ data, fetching: false, error: false })),
  on(ProfileActions.fetchProfileFailure, (state) => ({ ...state, fetching: false, error: true })),
  on(ProfileActions.resetProfile, () => initialState),
);
