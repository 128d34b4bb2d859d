import { StyleSheet } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';

/** The heading of a panel. `label` is the label key of its text. */
export function PanelTitle({ label }: { label: string }) {
  const { translate } = useTranslate();
  return (
    <Text heading numberOfLines={1} style={styles.title}>
      {translate(label)}
    </Text>
  );
}

const styles = StyleSheet.create({ title: { fontSize: Styles.FONT_SIZE_BIGGER } });
