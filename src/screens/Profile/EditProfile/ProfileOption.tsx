import { StyleSheet } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { OptionRow } from './OptionRow';
import { profileOptionKeyOf } from './profileFields';

interface Props {
  /** The key of its text. */
  label: string;
  /** What the field holds. */
  text: string;
  /** A press leads to another screen. */
  isWay: boolean;
  /** A press only tells why it cannot be changed. */
  isFixed?: boolean;
  onEnterPress(): void;
}

/** A field that the viewer changes elsewhere. */
export function ProfileOption({ label, text, isWay, isFixed, onEnterPress }: Props) {
  const { translate } = useTranslate();
  return (
    <OptionRow
      focusKey={profileOptionKeyOf(label)}
      name={translate(label)}
      text={text}
      onEnterPress={onEnterPress}
    >
      {(color) =>
        isWay ? (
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
