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
  findSpokenLanguage,
  subtitleRealmOptions,
} from './languageOptions';

export const MIN_CHARACTERS = 1;
export const MAX_CHARACTERS = 64;

/** The key of a text that says what is wrong with a name. */
export function getErrorMessage(name: string): string | undefined {
  const { length } = name.trim();
  if (length < MIN_CHARACTERS) return ALERTS.NAME_TOO_SHORT;
  return length > MAX_CHARACTERS ? ALERTS.NAME_TOO_LONG : undefined;
}

/** The preferences that a new profile begins with. */
function defaultPreferences(): ProfilePreferences {
  const here = Platform.locale();
  return {
    subTitles: false,
    autoAdvance: false,
    language: findSpokenLanguage(here),
    subTitleLanguage: findOption(subtitleRealmOptions(), here)?.value ?? 'false',
    audioLanguage: findOption(audioRealmOptions(), here)?.value ?? 'false',
  };
}

/**
 * Fills in what a profile lacks. Only a new profile gets default preferences: without its own, an
 * existing one follows those of the account.
 */
export function normalizeData(
  profile?: UserProfile,
  household: readonly UserProfile[] = [],
): ProfileDraft {
  const { defaultAvatar, avatars } = $realm.dataRaw.profileConfiguration ?? {};
  const unused = avatars?.find((face) => household.every(({ avatar }) => avatar !== face));
  return {
    displayName: '',
    avatar: defaultAvatar ?? unused ?? avatars?.[0] ?? '',
    type: UserProfileType.ADULT,
    category: UserProfileCategory.SECONDARY,
    preferences: profile ? {} : defaultPreferences(),
    ...withoutNulls<Partial<UserProfile>>(profile ?? {}),
  };
}

/** Returns a profile as the viewer has edited it; without an id, the new one. */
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
  // Only what the viewer chooses is saved, but a new profile is saved with all of its defaults.
  const profile = merge(id ? (getProfileDraft(state, id) ?? {}) : getDraft(state), change);
  getStore()?.dispatch(editProfileActions.setProfile({ id, profile }));
}

/** Returns what is saved of a profile that exists: the viewer's choices, and an avatar if it had none. */
export function changesOf(state: AppState, id: string): Partial<ProfileFields> {
  const { avatar } = getDraft(state, id);
  const hasAvatar = Boolean(UserProfileSelector.getProfileById(state, id)?.avatar);
  const chosen = getProfileDraft(state, id);
  return {
    avatar: hasAvatar ? undefined : avatar,
    ...chosen,
    displayName: chosen?.displayName?.trim(),
  };
}
