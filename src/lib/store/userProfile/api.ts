import { api, dataOf } from '../core/api';
import type { ProfileList } from './actions';
import type { ProfileFields, UserProfile } from './model';

const PATH = '/profile';
const PIN_PATH = `${PATH}/pin`;
const createPath = (id: string) => `${PATH}/${encodeURIComponent(id)}`;

interface Sender {
  /**
   * Number of the session that the request belongs to. The request fails if this session has ended. By
   * default, the current session is used.
   */
  session?: number;
}

interface ById extends Sender {
  id: string;
}

interface WithPin extends Sender {
  pin?: string;
}

const createOptions = (session?: number) => ({ version: 'v1', session }) as const;

export interface ProfileListAnswer extends Pick<ProfileList, 'flow' | 'pinProtection'> {
  items?: UserProfile[];
}

/** Returns the fields that the service accepts when a profile is created or changed. */
const pickEditableFields = ({
  avatar,
  displayName,
  preferences,
  type,
}: ProfileFields): ProfileFields => ({
  avatar,
  displayName,
  preferences,
  type,
});

export const UserProfileApi = {
  getProfileList: () => dataOf(api.get<ProfileListAnswer>(PATH, createOptions())),
  getProfile: ({ id, session }: ById) =>
    dataOf(api.get<UserProfile>(createPath(id), createOptions(session))),
  createProfile: ({ session, ...profile }: ProfileFields & Sender) =>
    dataOf(api.post<{ id: string }>(PATH, pickEditableFields(profile), createOptions(session))),
  updateProfile: ({ id, session, ...profile }: ProfileFields & ById) =>
    api.put(createPath(id), pickEditableFields(profile), createOptions(session)),
  deleteProfile: ({ id, session }: ById) =>
    dataOf(api.delete(createPath(id), undefined, createOptions(session))),
  switchProfile: ({ id, pin }: { id: string; pin?: string }) =>
    dataOf(
      api.post<{ authToken?: string }>(createPath(id), { 'profile-id': id, pin }, createOptions()),
    ),
  setAccountPin: ({ pin, session }: WithPin) => api.put(PIN_PATH, { pin }, createOptions(session)),
  resetPin: () => api.post(PIN_PATH, {}, createOptions()),
  confirmResetPin: ({ code }: { code: string }) =>
    api.post(`${PIN_PATH}/confirm`, { code }, createOptions()),
};
