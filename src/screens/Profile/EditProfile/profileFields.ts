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
  type Option,
  type OptionValue,
  subtitleRealmOptions,
} from './languageOptions';

/** The ways in which the viewer changes a field. `DELETE` is a button that deletes the profile. */
export const InputType = {
  KEYBOARD: 'KEYBOARD',
  SLIDE_OUT: 'SLIDEOUT',
  SECOND_SCREEN: 'SECONDSCREEN',
  DELETE: 'DELETE',
} as const;
type InputType = ValueOf<typeof InputType>;

interface PlainField {
  type: Exclude<InputType, typeof InputType.SLIDE_OUT>;
  /** Label key of the field's name. */
  label: string;
}

/** A field whose value the viewer selects in a panel beside the editor. */
export interface ChoiceField {
  type: typeof InputType.SLIDE_OUT;
  label: string;
  /** Label key of the heading above the options. */
  header: string;
  getOptions(): Option[];
  getValue(profile: ProfileDraft): OptionValue;
  createChange(value: OptionValue): Partial<ProfileFields>;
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
  getValue: ({ preferences }) => preferences[name] ?? false,
  createChange: (value) => ({ preferences: { [name]: value } }),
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
    getValue: ({ type }) => type,
    createChange: (value) => ({ type: value as UserProfileType }),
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

/** Returns the fields that the editor displays for a profile. */
export function fieldsOf(profile: ProfileDraft) {
  const hidden = new Set<InputType>();
  if (!$realm.dataRaw.profileConfiguration?.avatars?.length) hidden.add(SECOND_SCREEN);
  // Hide the delete button for a new profile and for the account's main profile: they can't be deleted.
  if (!profile.profileId || isMain(profile)) hidden.add(DELETE);
  return fields.filter(({ type }) => !hidden.has(type));
}
