import { sameNames } from '../../../foundation/sameNames';
import type { UserPreferences } from '../account/actions';

export const UserProfileType = sameNames('CHILD', 'ADULT');
export type UserProfileType = keyof typeof UserProfileType;
/** Whether the account's PIN is asked for before a profile opens. */
export const UserProfilePinProtection = sameNames('PROTECTED', 'UNPROTECTED');
export type UserProfilePinProtection = keyof typeof UserProfilePinProtection;
/** Each account has one main profile. */
export const UserProfileCategory = sameNames('MAIN', 'SECONDARY');
export type UserProfileCategory = keyof typeof UserProfileCategory;
/** What the service wants the viewer to do before anything else. */
export const UserProfileFlow = sameNames('CREATE_PROFILE', 'NONE');
export type UserProfileFlow = keyof typeof UserProfileFlow;

type Languages = 'audioLanguage' | 'subTitleLanguage';

/** Lays over what the account prefers. False, also as a text, is a language that is switched off. */
export type ProfilePreferences = Omit<Partial<UserPreferences>, Languages> & {
  [Name in Languages]?: string | false;
};

/** What a viewer chooses about a profile. */
export interface ProfileFields {
  avatar: string;
  displayName: string;
  preferences: ProfilePreferences;
  type: UserProfileType;
}

/** One of the people who watch with an account. */
export interface UserProfile extends ProfileFields {
  profileId: string;
  accountId?: string;
  category: UserProfileCategory;
}

/** A profile while it is edited; one that is new has no id yet. */
export type ProfileDraft = ProfileFields & Partial<UserProfile>;
