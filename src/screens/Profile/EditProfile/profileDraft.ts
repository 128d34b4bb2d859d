import { $realm } from '../../../foundation/realm/service';
import { withoutNulls } from '../../../foundation/withoutNulls';
import { getState, getStore } from '../../../lib/store/core/holder';
import { merge } from '../../../lib/store/core/merge';
import { editProfileActions } from '../../../lib/store/editProfile/actions';
import { getProfileDraft } from '../../../lib/store/editProfile/reducer';
import type { AppState } from '../../../lib/store/slices';
import {
  type ProfileDraft,
  type ProfileFields,
  type ProfilePreferences,
  type UserProfile,
  UserProfileCategory,
  UserProfileType,
} from '../../../lib/store/userProfile/model';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { ALERTS } from '../../../localisation/labelKeys';
import { Platform } from '../../../platform/Platform';
import {
  audioRealmOptions,
  findOption,
  findTextLanguage,
  subtitleRealmOptions,
} from './languageOptions';

export const MIN_CHARACTERS = 1;
export const MAX_CHARACTERS = 64;

/** Returns the label key of the error message for an invalid name, or undefined for a valid one. */
export function getErrorMessage(name: string): string | undefined {
  const { length } = name.trim();
  if (length < MIN_CHARACTERS) return ALERTS.NAME_TOO_SHORT;
  return length > MAX_CHARACTERS ? ALERTS.NAME_TOO_LONG : undefined;
}

/** Returns the preferences of a new profile. Uses the language of the device if the realm offers it. */
function getDefaultPreferences(): ProfilePreferences {
  const locale = Platform.locale();
  return {
    subTitles: false,
    autoAdvance: false,
    language: findTextLanguage(locale),
    subTitleLanguage: findOption(subtitleRealmOptions(), locale)?.value ?? 'false',
    audioLanguage: findOption(audioRealmOptions(), locale)?.value ?? 'false',
  };
}

/**
 * Returns a profile with default values for its missing fields. An existing profile gets no default
 * preferences, because those of the account apply. Without a profile, returns a new one.
 */
export function normalizeData(
  profile?: UserProfile,
  profiles: readonly UserProfile[] = [],
): ProfileDraft {
  const { defaultAvatar, avatars } = $realm.dataRaw.profileConfiguration ?? {};
  const unused = avatars?.find((face) => profiles.every(({ avatar }) => avatar !== face));
  return {
    displayName: '',
    avatar: defaultAvatar ?? unused ?? avatars?.[0] ?? '',
    type: UserProfileType.ADULT,
    category: UserProfileCategory.SECONDARY,
    preferences: profile ? {} : getDefaultPreferences(),
    ...withoutNulls<Partial<UserProfile>>(profile ?? {}),
  };
}

/** Returns a profile with the viewer's unsaved changes. Without an id, returns the new profile. */
export const getDraft = (state: AppState, id?: string): ProfileDraft =>
  merge(
    normalizeData(
      UserProfileSelector.getProfileById(state, id),
      UserProfileSelector.getUserProfileList(state),
    ),
    getProfileDraft(state, id) ?? {},
  );

export function changeDraft(id: string | undefined, change: Partial<ProfileFields>) {
  const state = getState();
  // For an existing profile, store only the viewer's changes. For a new one, store the default values
  // as well, because all fields are saved.
  const profile = merge(id ? (getProfileDraft(state, id) ?? {}) : getDraft(state), change);
  getStore()?.dispatch(editProfileActions.setProfile({ id, profile }));
}

/**
 * Returns the changes to save for an existing profile: those of the viewer, and a default avatar if the
 * profile has none.
 */
export function getChanges(state: AppState, id: string): Partial<ProfileFields> {
  const { avatar } = getDraft(state, id);
  const hasAvatar = Boolean(UserProfileSelector.getProfileById(state, id)?.avatar);
  const chosen = getProfileDraft(state, id);
  return {
    avatar: hasAvatar ? undefined : avatar,
    ...chosen,
    displayName: chosen?.displayName?.trim(),
  };
}
