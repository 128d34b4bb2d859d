/*
 * Draws one profile tile and reports presses on it or on its edit button to the parent. Both
 * controls sit in one focus container, whose state drives the brightness of the avatar and the
 * visibility of the button. The parent owns the pending state and the permission to edit.
 */
import { View } from 'react-native';
import { Loader } from '../../../components/Loader';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusContainer } from '../../../focus/FocusContainer';
import { type UserProfile, UserProfileType } from '../../../lib/store/userProfile/model';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { FadeInView } from '../../../platform/FadeInView';
import { ProfileAvatar } from '../ProfileAvatar';
import { EditButton } from './EditButton';
import { editKeyOf, profileKeyOf } from './profileKeys';
import { styles } from './styles';

interface Props {
  item: UserProfile;
  /**
   * Part of the focus key, so a profile that moves in the list gets another key. The tile at 0
   * also asks for the initial focus.
   */
  index: number;
  /** Whether the viewer has selected the profile and it is about to open. */
  isPending: boolean;
  /**
   * If false, the button isn't rendered at all, so it can't take the focus either.
   */
  canEdit: boolean;
  onPress(profile: UserProfile, focusKey: string): void;
  /**
   * Receives the focus key of the profile, not that of the edit button that was pressed.
   */
  onEdit(profile: UserProfile, focusKey: string): void;
}

/** A profile on "Who's watching?", with its edit button above. */
export function RenderItem({ item, index, isPending, canEdit, onPress, onEdit }: Props) {
  const { profileId, displayName, avatar, type } = item;
  // Profile '0' at index 1 gets SELECT_PROFILE-0-1, and its button adds -EDIT_AVATAR_ICON to that.
  const focusKey = profileKeyOf(profileId, index);
  // `hasFocus` covers the whole tile, `focused` the avatar alone. While the edit button has the
  // focus, the avatar therefore stays bright but shrinks to its unfocused scale.
  return (
    <FocusContainer trackFocus>
      {(hasFocus) => (
        <View style={styles.tile}>
          <FocusableElement
            focusKey={focusKey}
            accessibilityLabel={displayName}
            forceFocus={index === 0}
            onEnterPress={() => onPress(item, focusKey)}
          >
            {(focused) => (
              <ProfileAvatar
                imageSource={avatar}
                name={displayName}
                focused={focused}
                isBright={hasFocus || isPending}
                label={type === UserProfileType.CHILD ? TRANSLATION_LABELS.KIDS : undefined}
              />
            )}
          </FocusableElement>
          {canEdit && (
            <View style={styles.above}>
              <EditButton
                focusKey={editKeyOf(focusKey)}
                hidden={!hasFocus}
                onPress={() => onEdit(item, focusKey)}
              />
            </View>
          )}
          {isPending && (
            <FadeInView style={styles.cover}>
              <Loader />
            </FadeInView>
          )}
        </View>
      )}
    </FocusContainer>
  );
}
