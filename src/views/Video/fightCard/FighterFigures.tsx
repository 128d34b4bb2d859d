import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import type { Fighters } from './bouts';
import { cornerLooks, FontSizes, tapeTexts } from './layout';
import { type Figure, figures, getSideText } from './tape';

interface ColumnProps {
  write(figure: Figure): string;
  style: StyleProp<ViewStyle>;
  textStyle: StyleProp<TextStyle>;
}

const Column = ({ write, style, textStyle }: ColumnProps) => (
  <View style={[styles.column, style]}>
    {figures.map((group) => (
      <View key={group[0]}>
        {group.map((figure) => (
          <Text key={figure} numberOfLines={1} style={textStyle}>
            {write(figure)}
          </Text>
        ))}
      </View>
    ))}
  </View>
);

/** Both fighters in figures. What they stand for takes as much room as the language needs. */
export function FighterFigures({ red, blue }: Fighters) {
  const { translate } = useTranslate();
  return (
    <View style={styles.columns}>
      <Column
        write={(figure) => getSideText(red, figure, translate)}
        style={styles.corner}
        textStyle={[styles.figure, cornerLooks.red.text, !red && styles.unknown]}
      />
      <Column write={translate} style={styles.labels} textStyle={tapeTexts.label} />
      <Column
        write={(figure) => getSideText(blue, figure, translate)}
        style={styles.corner}
        textStyle={[styles.figure, cornerLooks.blue.text, !blue && styles.unknown]}
      />
    </View>
  );
}

const { TEXT_COLOR, SECONDARY_FONT_BOLD } = getTheme();
const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: Styles.GUTTER },
  column: { gap: Styles.GUTTER_SMALL },
  corner: { flex: 1 },
  labels: { maxWidth: '50%' },
  figure: { ...tapeTexts.fighter, fontFamily: SECONDARY_FONT_BOLD, fontSize: FontSizes.NORMAL },
  unknown: { color: TEXT_COLOR },
});
