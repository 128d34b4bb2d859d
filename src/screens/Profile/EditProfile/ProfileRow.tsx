import type { ProfileDraft, ProfileFields } from '../../../lib/store/userProfile/model';
import { getLanguageName, isLanguage } from '../../../localisation/locales';
import { KeyboardOption } from './KeyboardOption';
import { findOption } from './languageOptions';
import { ProfileOption } from './ProfileOption';
import { type ChoiceField, InputType, type ProfileField } from './profileFields';

interface Props {
  field: ProfileField;
  profile: ProfileDraft;
  change(change: Partial<ProfileFields>): void;
  /** Whether the profile is being saved or deleted. The name can't be edited then. */
  isLocked: boolean;
  onPress(field: ProfileField): void;
}

/** Returns the selected option of a field as text. */
function getText({ getOptions, getValue }: ChoiceField, profile: ProfileDraft) {
  const value = getValue(profile);
  const option = findOption(getOptions(), value);
  if (option) return option.label;
  // Without an option, the value is missing or a language that the tenant doesn't offer any more.
  return typeof value === 'string' && isLanguage(value) ? getLanguageName(value) : '';
}

/** One field of a profile with its value. */
export function ProfileRow({ field, profile, change, isLocked, onPress }: Props) {
  const { type, label } = field;
  if (type === InputType.KEYBOARD) {
    return (
      <KeyboardOption
        label={label}
        text={profile.displayName}
        setText={(displayName) => change({ displayName })}
        isLocked={isLocked}
      />
    );
  }
  return (
    <ProfileOption
      label={label}
      text={type === InputType.SLIDE_OUT ? getText(field, profile) : ''}
      opensScreen={type === InputType.SECOND_SCREEN}
      isFixed={type === InputType.SLIDE_OUT && field.isFixed?.(profile)}
      onEnterPress={() => onPress(field)}
    />
  );
}
