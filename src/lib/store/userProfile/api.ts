import { api, dataOf } from '../core/api';
import type { ProfileList } from './actions';
import type { ProfileFields, UserProfile } from './model';

const PATH = '/profile';
const PIN_PATH = `${PATH}/pin`;
const options = { version: 'v1' } as const;
const pathOf = (id: string) => `${PATH}/${encodeURIComponent(id)}`;

export interface ProfileListAnswer extends Pick<ProfileList, 'flow' | 'pinProtection'> {
  items?: UserProfile[];
}

/** What the service takes of a profile. */
const fieldsOf = ({ avatar, displayName, preferences, type }: ProfileFields): ProfileFields => ({
  avatar,
  displayName,
  preferences,
  type,
});

/** The viewer profiles of an account, as the service keeps them. */
export const UserProfileApi = {
  getProfileList: () => dataOf(api.get<ProfileListAnswer>(PATH, options)),
  getProfile: ({ id }: { id: string }) => dataOf(api.get<UserProfile>(pathOf(id), options)),
  createProfile: (profile: ProfileFields) =>
    dataOf(api.post<{ id: string }>(PATH, fieldsOf(profile), options)),
  updateProfile: ({ id, ...profile }: ProfileFields & { id: string }) =>
    api.put(pathOf(id), fieldsOf(profile), options),
  deleteProfile: ({ id }: { id: string }) => dataOf(api.delete(pathOf(id), undefined, options)),
  switchProfile: ({ id, pin }: { id: string; pin?: string }) =>
    dataOf(api.post<{ authToken?: string }>(pathOf(id), { 'profile-id': id, pin }, options)),
  setAccountPin: ({ pin }: { pin?: string }) => api.put(PIN_PATH, { pin }, options),
  resetPin: () => api.post(PIN_PATH, {}, options),
  confirmResetPin: ({ code }: { code: string }) =>
    api.post(`${PIN_PATH}/confirm`, { code }, options),
};
