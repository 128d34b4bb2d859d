import { View } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusKeys } from '../../../focus/focusKeys';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { AVATAR_SIZE, NamedDisc } from '../ProfileAvatar';
import { styles } from './styles';

const PLUS_SIZE = 0.6 * AVATAR_SIZE;

/** Room for one more viewer. */
export function CreateProfile({ onPress }: { onPress(): void }) {
  const { translate } = useTranslate();
  const name = translate(TRANSLATION_LABELS.CREATE_PROFILE);
  return (
    <View style={styles.tile}>
      <FocusableElement
        focusKey={FocusKeys.CREATE_PROFILE_AVATAR}
        accessibilityLabel={name}
        // The nearest button above belongs to another viewer.
        nextFocusUp="self"
        onEnterPress={onPress}
      >
        {(focused) => (
          <NamedDisc name={name} focused={focused}>
            <Icon
              name={IconName.ADD}
              width={PLUS_SIZE}
              height={PLUS_SIZE}
              fill={getTheme().WHITE_COLOR}
            />
          </NamedDisc>
        )}
      </FocusableElement>
    </View>
  );
}
