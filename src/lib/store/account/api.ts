import { api, dataOf } from '../core/api';
import { fetchProfile } from '../profile/workflows';
import type { ParentalControlChange, UserPreferences } from './actions';

/** Key under which changed preferences are remembered. */
export const PREFERENCES = 'PREFERENCES';

export const AccountApi = {
  deleteAccount: () => api.delete('/user', undefined, { version: 'v4' }),
  getUserPreferences: (session: number) =>
    api.get<Partial<UserPreferences>>('/user/preferences', { session, recordKey: PREFERENCES }),
  updateUserPreferences: (changes: Partial<UserPreferences>, session: number) =>
    api.put('/user/preferences', changes, { session }),
  getAccountInformation: fetchProfile,
  pinLogin: (body: object) => api.post('/token/alt/pin/redeem', body),
  updateParentalControl: (change: ParentalControlChange) =>
    dataOf(api.post<{ authToken?: string }>('/parental-control', change, { version: 'v1' })),
  parentalControlForgottenPin: () => api.post('/parental-control/pin', {}, { version: 'v1' }),
};
