import { StyleSheet } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { OptionRow } from './OptionRow';
import { profileOptionKeyOf } from './profileFields';

interface Props {
  /** Label key of the field's name. */
  label: string;
  text: string;
  /** Whether a press opens another screen. The field then displays an arrow instead of its value. */
  opensScreen: boolean;
  /** Whether the field can't be changed. A press then shows the reason. */
  isFixed?: boolean;
  onEnterPress(): void;
}

/**
 * A field of a profile that the viewer changes in a panel or on another screen, not in the field
 * itself.
 */
export function ProfileOption({ label, text, opensScreen, isFixed, onEnterPress }: Props) {
  const { translate } = useTranslate();
  return (
    <OptionRow
      focusKey={profileOptionKeyOf(label)}
      name={translate(label)}
      text={text}
      onEnterPress={onEnterPress}
    >
      {(color) =>
        opensScreen ? (
          <Icon name={IconName.RIGHT_ARROW} height={Styles.ICON_SIZE} fill={color} />
        ) : (
          <Text numberOfLines={1} style={[styles.text, { color }, isFixed && styles.fixed]}>
            {text}
          </Text>
        )
      }
    </OptionRow>
  );
}

const styles = StyleSheet.create({
  text: { flexShrink: 1, fontSize: Styles.FONT_SIZE_BIG },
  fixed: { opacity: 0.5 },
});
