import { api, dataOf } from '../core/api';
import { failureOf, isNotFound } from '../core/failures';
import { withRecentChanges, withRecentEntries } from '../core/recentChanges';
import type { ProfileList } from './actions';
import type { ProfileFields, UserProfile } from './model';

/** Key under which new and deleted profiles are remembered. */
export const PROFILES = 'PROFILE';
/** Key under which changes of the other fields of the profile list are remembered. */
export const PROFILE_LIST = 'PROFILE.LIST';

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

/** Returns the list of profiles with those that this device has just created, and without the deleted ones. */
async function getProfileList(): Promise<ProfileListAnswer> {
  const options = { ...createOptions(), recordKey: PROFILE_LIST };
  const answer = await dataOf(api.get<ProfileListAnswer>(PATH, options));
  if (!answer?.items) return answer;
  const { kept, added } = withRecentEntries(PROFILES, answer.items, { address: PATH });
  return { ...answer, items: [...kept, ...added.reverse()] };
}

/**
 * Returns a profile with the recent changes of this device. They apply for their whole lifetime, because
 * the profile is sent back when it is saved.
 */
async function getProfile({ id, session }: ById): Promise<UserProfile> {
  try {
    return withRecentChanges(
      await dataOf(api.get<UserProfile>(createPath(id), createOptions(session))),
    );
  } catch (error) {
    // The service may not find a new profile yet.
    const { added } = withRecentEntries<UserProfile>(PROFILES, []);
    const created = added.find(({ profileId }) => profileId === id);
    if (created && isNotFound(failureOf(error))) return created;
    throw error;
  }
}

export const UserProfileApi = {
  getProfileList,
  getProfile,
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
