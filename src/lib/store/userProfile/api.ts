import { api, dataOf } from '../core/api';
import type { ProfileList } from './actions';
import type { ProfileFields, UserProfile } from './model';

const PATH = '/profile';
const PIN_PATH = `${PATH}/pin`;
const pathOf = (id: string) => `${PATH}/${encodeURIComponent(id)}`;

interface Sender {
  /**
   * The number of the session that the request belongs to, from `$tokens`. The request fails if that
   * session has ended. By default, the current session is used.
   */
  session?: number;
}

interface ById extends Sender {
  id: string;
}

interface WithPin extends Sender {
  pin?: string;
}

const optionsOf = (session?: number) => ({ version: 'v1', session }) as const;

export interface ProfileListAnswer extends Pick<ProfileList, 'flow' | 'pinProtection'> {
  items?: UserProfile[];
}

/** Returns the fields of a profile that the service accepts. */
const fieldsOf = ({ avatar, displayName, preferences, type }: ProfileFields): ProfileFields => ({
  avatar,
  displayName,
  preferences,
  type,
});

/** Requests for the profiles of an account and their PIN. */
export const UserProfileApi = {
  getProfileList: () => dataOf(api.get<ProfileListAnswer>(PATH, optionsOf())),
  getProfile: ({ id, session }: ById) =>
    dataOf(api.get<UserProfile>(pathOf(id), optionsOf(session))),
  createProfile: ({ session, ...profile }: ProfileFields & Sender) =>
    dataOf(api.post<{ id: string }>(PATH, fieldsOf(profile), optionsOf(session))),
  updateProfile: ({ id, session, ...profile }: ProfileFields & ById) =>
    api.put(pathOf(id), fieldsOf(profile), optionsOf(session)),
  deleteProfile: ({ id, session }: ById) =>
    dataOf(api.delete(pathOf(id), undefined, optionsOf(session))),
  switchProfile: ({ id, pin }: { id: string; pin?: string }) =>
    dataOf(api.post<{ authToken?: string }>(pathOf(id), { 'profile-id': id, pin }, optionsOf())),
  setAccountPin: ({ pin, session }: WithPin) => api.put(PIN_PATH, { pin }, optionsOf(session)),
  resetPin: () => api.post(PIN_PATH, {}, optionsOf()),
  confirmResetPin: ({ code }: { code: string }) =>
    api.post(`${PIN_PATH}/confirm`, { code }, optionsOf()),
};
