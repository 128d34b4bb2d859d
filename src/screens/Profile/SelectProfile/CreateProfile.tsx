import { View } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Loader } from '../../../components/Loader';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusKeys } from '../../../focus/focusKeys';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { FadeInView } from '../../../platform/FadeInView';
import { AVATAR_SIZE, NamedCircle } from '../ProfileAvatar';
import { styles } from './styles';

const PLUS_SIZE = 0.6 * AVATAR_SIZE;

interface Props {
  /** Whether the viewer has pressed the button and the editor is about to open. */
  isPending: boolean;
  onPress(): void;
}

/** The button that creates a profile, displayed after the last profile. */
export function CreateProfile({ isPending, onPress }: Props) {
  const { translate } = useTranslate();
  const name = translate(TRANSLATION_LABELS.CREATE_PROFILE);
  return (
    <View style={styles.tile}>
      <FocusableElement
        focusKey={FocusKeys.CREATE_PROFILE_AVATAR}
        accessibilityLabel={name}
        // Don't move the focus up: the nearest button there edits another profile.
        nextFocusUp="self"
        onEnterPress={onPress}
      >
        {(focused) => (
          <NamedCircle name={name} focused={focused}>
            <Icon
              name={IconName.ADD}
              width={PLUS_SIZE}
              height={PLUS_SIZE}
              fill={getTheme().WHITE_COLOR}
            />
          </NamedCircle>
        )}
      </FocusableElement>
      {isPending && (
        <FadeInView style={[styles.cover, { backgroundColor: getTheme().DARK_GREY_COLOR }]}>
          <Loader />
        </FadeInView>
      )}
    </View>
  );
}
