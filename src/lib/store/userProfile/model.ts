import { stringEnum } from '../../../foundation/stringEnum';
import type { UserPreferences } from '../account/actions';

export const UserProfileType = stringEnum('CHILD', 'ADULT');
export type UserProfileType = keyof typeof UserProfileType;
/**
 * Whether viewers must enter the account's PIN to open a profile. Children's profiles never require it.
 */
export const UserProfilePinProtection = stringEnum('PROTECTED', 'UNPROTECTED');
export type UserProfilePinProtection = keyof typeof UserProfilePinProtection;
/** The category of a profile. Each account has one main profile. */
export const UserProfileCategory = stringEnum('MAIN', 'SECONDARY');
export type UserProfileCategory = keyof typeof UserProfileCategory;
/**
 * Whether the service requires the viewer to complete the main profile, for example in a new account.
 */
export const UserProfileFlow = stringEnum('CREATE_PROFILE', 'NONE');
export type UserProfileFlow = keyof typeof UserProfileFlow;

type Languages = 'audioLanguage' | 'subTitleLanguage';

/**
 * The preferences of a profile, which override those of the account. A language that is switched off is
 * false or the text "false".
 */
export type ProfilePreferences = Omit<Partial<UserPreferences>, Languages> & {
  [Name in Languages]?: string | false;
};

/** The fields of a profile that the viewer can change. */
export interface ProfileFields {
  avatar: string;
  displayName: string;
  preferences: ProfilePreferences;
  type: UserProfileType;
}

/** A profile of an account. Each person who watches can have one, with their own preferences. */
export interface UserProfile extends ProfileFields {
  profileId: string;
  accountId?: string;
  category: UserProfileCategory;
}

/** A profile that is being created or edited. A new profile has no `profileId` yet. */
export type ProfileDraft = ProfileFields & Partial<UserProfile>;
