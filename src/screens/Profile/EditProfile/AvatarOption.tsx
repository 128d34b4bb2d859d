import { FocusableElement } from '../../../focus/FocusableElement';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { ProfileAvatar } from '../ProfileAvatar';

interface Props {
  /** URL of the avatar. */
  source: string;
  /** Number of the avatar, by which screen readers tell the avatars apart. */
  number: number;
  isActiveAvatar: boolean;
  onEnterPress(): void;
}

export function AvatarOption({ source, number, isActiveAvatar, onEnterPress }: Props) {
  const { translate } = useTranslate();
  const label = isActiveAvatar ? 'active' : undefined;
  const name = `${translate(TRANSLATION_LABELS.PROFILE_AVATAR)} ${number}`;
  return (
    <FocusableElement
      focusKey={source}
      accessibilityLabel={label ? `${name}, ${translate(label)}` : name}
      forceFocus={isActiveAvatar}
      disableZoom
      onEnterPress={onEnterPress}
    >
      {(focused) => <ProfileAvatar imageSource={source} name="" focused={focused} label={label} />}
    </FocusableElement>
  );
}
