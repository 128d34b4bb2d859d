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
  type UserProfile,
  UserProfileCategory,
  UserProfileType,
} from '../../../lib/store/userProfile/model';
import { UserProfileSelector } from '../../../lib/store/userProfile/selectors';
import { ALERTS } from '../../../localisation/labelKeys';
import { getRealmDefaultLocale } from '../../../localisation/locales';
import { Platform } from '../../../platform/Platform';
import {
  audioRealmOptions,
  defaultRealmOptions,
  findOption,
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

/** Fills in what a profile leaves open; of a new one, that is everything. */
export function normalizeData(
  profile?: UserProfile,
  household: readonly UserProfile[] = [],
): ProfileDraft {
  const { preferences, ...fields } = withoutNulls<Partial<UserProfile>>(profile ?? {});
  const { language, subTitleLanguage, audioLanguage } = preferences ?? {};
  const { defaultAvatar, avatars } = $realm.dataRaw.profileConfiguration ?? {};
  const unused = avatars?.find((face) => household.every(({ avatar }) => avatar !== face));
  const here = Platform.locale();
  const isSet = (value?: string | false) => value === false || Boolean(value);
  return {
    displayName: '',
    avatar: defaultAvatar ?? unused ?? avatars?.[0] ?? '',
    type: UserProfileType.ADULT,
    category: UserProfileCategory.SECONDARY,
    ...fields,
    preferences: {
      subTitles: false,
      autoAdvance: false,
      ...preferences,
      language:
        language || (findOption(defaultRealmOptions(), here)?.value ?? getRealmDefaultLocale()),
      subTitleLanguage: isSet(subTitleLanguage)
        ? subTitleLanguage
        : (findOption(subtitleRealmOptions(), here)?.value ?? 'false'),
      audioLanguage: isSet(audioLanguage)
        ? audioLanguage
        : (findOption(audioRealmOptions(), here)?.value ?? 'false'),
    },
  };
}

/** A profile as the viewer has it on the page; without an id, the new one. */
export const getDraft = (state: AppState, id?: string): ProfileDraft =>
  getProfileDraft(state, id) ??
  normalizeData(
    UserProfileSelector.getProfileById(state, id),
    UserProfileSelector.getUserProfileList(state),
  );

export function changeDraft(id: string | undefined, change: Partial<ProfileFields>) {
  const profile = merge(getDraft(getState(), id), change);
  getStore()?.dispatch(editProfileActions.setProfile({ id, profile }));
}
