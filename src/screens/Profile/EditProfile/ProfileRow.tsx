import type { ProfileDraft, ProfileFields } from '../../../lib/store/userProfile/model';
import { KeyboardOption } from './KeyboardOption';
import { findOption } from './languageOptions';
import { ProfileOption } from './ProfileOption';
import { InputType, type ProfileField } from './profileFields';

interface Props {
  field: ProfileField;
  profile: ProfileDraft;
  change(change: Partial<ProfileFields>): void;
  /** Whether the profile is being saved or deleted. The name can't be edited then. */
  isLocked: boolean;
  onPress(field: ProfileField): void;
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
  const option =
    type === InputType.SLIDE_OUT && findOption(field.getOptions(), field.getValue(profile));
  return (
    <ProfileOption
      label={label}
      text={option ? option.label : ''}
      opensScreen={type === InputType.SECOND_SCREEN}
      isFixed={type === InputType.SLIDE_OUT && field.isFixed?.(profile)}
      onEnterPress={() => onPress(field)}
    />
  );
}
