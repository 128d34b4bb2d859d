import { FocusableElement } from '../../../focus/FocusableElement';
import { ProfileAvatar } from '../ProfileAvatar';

interface Props {
  /** The address of the face. */
  source: string;
  isActiveAvatar: boolean;
  onEnterPress(): void;
}

export const AvatarOption = ({ source, isActiveAvatar, onEnterPress }: Props) => (
  <FocusableElement
    focusKey={source}
    forceFocus={isActiveAvatar}
    disableZoom
    onEnterPress={onEnterPress}
  >
    {(focused) => (
      <ProfileAvatar
        imageSource={source}
        name=""
        focused={focused}
        label={isActiveAvatar ? 'active' : undefined}
      />
    )}
  </FocusableElement>
);
