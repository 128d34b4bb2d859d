import { FocusKeys } from '../../../focus/focusKeys';
import { $realm } from '../../../foundation/realm/service';
import type { ValueOf } from '../../../foundation/stringEnum';
import {
  type ProfileDraft,
  type ProfileFields,
  type ProfilePreferences,
  UserProfileCategory,
  UserProfileType,
} from '../../../lib/store/userProfile/model';
import { TRANSLATION_LABELS as LABELS } from '../../../localisation/labelKeys';
import { translate } from '../../../localisation/service';
import {
  audioRealmOptions,
  defaultRealmOptions,
  type Held,
  type Option,
  subtitleRealmOptions,
} from './languageOptions';

/** How the viewer changes a field. */
export const InputType = {
  KEYBOARD: 'KEYBOARD',
  SLIDE_OUT: 'SLIDEOUT',
  SECOND_SCREEN: 'SECONDSCREEN',
  DELETE: 'DELETE',
} as const;
type InputType = ValueOf<typeof InputType>;

interface PlainField {
  type: Exclude<InputType, typeof InputType.SLIDE_OUT>;
  /** The key of its text. */
  label: string;
}

/** A field whose values are offered beside the page. */
export interface ChoiceField {
  type: typeof InputType.SLIDE_OUT;
  label: string;
  /** The key of the text above the options. */
  header: string;
  getOptions(): Option[];
  getHeld(profile: ProfileDraft): Held;
  changeTo(value: Held): Partial<ProfileFields>;
  isFixed?(profile: ProfileDraft): boolean;
}

export type ProfileField = PlainField | ChoiceField;

const { KEYBOARD, SLIDE_OUT, SECOND_SCREEN, DELETE } = InputType;

const isMain = ({ category }: ProfileDraft) => category === UserProfileCategory.MAIN;

const preference = (
  name: keyof ProfilePreferences,
  texts: Pick<ChoiceField, 'label' | 'header'>,
  getOptions: ChoiceField['getOptions'],
): ChoiceField => ({
  type: SLIDE_OUT,
  ...texts,
  getOptions,
  getHeld: ({ preferences }) => preferences[name] ?? false,
  changeTo: (value) => ({ preferences: { [name]: value } }),
});

const fields: readonly ProfileField[] = [
  { type: KEYBOARD, label: LABELS.PROFILE_NAME },
  { type: SECOND_SCREEN, label: LABELS.PROFILE_AVATAR },
  {
    type: SLIDE_OUT,
    label: LABELS.PROFILE_TYPE,
    header: LABELS.PROFILE_TYPE,
    getOptions: () => [
      { label: translate(LABELS.ADULT), value: UserProfileType.ADULT },
      { label: translate(LABELS.CHILD), value: UserProfileType.CHILD },
    ],
    getHeld: ({ type }) => type,
    changeTo: (value) => ({ type: value as UserProfileType }),
    isFixed: isMain,
  },
  preference(
    'subTitleLanguage',
    { label: LABELS.SUBTITLE_LANGUAGE, header: LABELS.CHOOSE_SUBTITLE_LANGUAGE },
    subtitleRealmOptions,
  ),
  preference(
    'language',
    { label: LABELS.DISPLAY_LANGUAGE, header: LABELS.CHOOSE_LANGUAGE },
    defaultRealmOptions,
  ),
  preference(
    'audioLanguage',
    { label: LABELS.AUDIO_LANGUAGE, header: LABELS.CHOOSE_AUDIO_LANGUAGE },
    audioRealmOptions,
  ),
  preference('autoAdvance', { label: LABELS.AUTOPLAY, header: LABELS.AUTOPLAY }, () => [
    { label: translate(LABELS.ON), value: true },
    { label: translate(LABELS.OFF), value: false },
  ]),
  { type: DELETE, label: LABELS.DELETE_PROFILE },
];

export const profileOptionKeyOf = (label: string) => `${FocusKeys.PROFILE_OPTION}-${label}`;

/** The fields of a profile that have a use. */
export function fieldsOf(profile: ProfileDraft) {
  const unused = new Set<InputType>();
  if (!$realm.dataRaw.profileConfiguration?.avatars?.length) unused.add(SECOND_SCREEN);
  // Neither one that is new nor the account's main one can be deleted.
  if (!profile.profileId || isMain(profile)) unused.add(DELETE);
  return fields.filter(({ type }) => !unused.has(type));
}
