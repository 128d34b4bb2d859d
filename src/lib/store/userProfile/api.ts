import { $tokens } from '../../../foundation/tokens';
import { api, dataOf } from '../core/api';
import type { ProfileList } from './actions';
import type { ProfileFields, UserProfile } from './model';

const PATH = '/profile';
const PIN_PATH = `${PATH}/pin`;
const options = { version: 'v1' } as const;
/** Without a session, a request belongs to the current one. */
const optionsFor = (session = $tokens.session) => ({ ...options, session });
const pathOf = (id: string) => `${PATH}/${encodeURIComponent(id)}`;

export interface ProfileListAnswer extends Pick<ProfileList, 'flow' | 'pinProtection'> {
  items?: UserProfile[];
}

interface Address {
  id: string;
  /** Number of the session that the request belongs to, if it waited before it is sent. */
  session?: number;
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
  getProfile: ({ id, session }: Address) =>
    dataOf(api.get<UserProfile>(pathOf(id), optionsFor(session))),
  createProfile: (profile: ProfileFields) =>
    dataOf(api.post<{ id: string }>(PATH, fieldsOf(profile), options)),
  updateProfile: ({ id, session, ...profile }: ProfileFields & Address) =>
    api.put(pathOf(id), fieldsOf(profile), optionsFor(session)),
  deleteProfile: ({ id }: { id: string }) => dataOf(api.delete(pathOf(id), undefined, options)),
  switchProfile: ({ id, pin }: { id: string; pin?: string }) =>
    dataOf(api.post<{ authToken?: string }>(pathOf(id), { 'profile-id': id, pin }, options)),
  setAccountPin: ({ pin }: { pin?: string }) => api.put(PIN_PATH, { pin }, options),
  resetPin: () => api.post(PIN_PATH, {}, options),
  confirmResetPin: ({ code }: { code: string }) =>
    api.post(`${PIN_PATH}/confirm`, { code }, options),
};
