/*
 * Lays out the compared statistics as three parallel columns: red values, labels, blue values. All
 * three map over the same comparedStats, so a cell belongs to its label by position alone. The
 * shared line height from tapeTexts and the limit of one line per text keep the rows level.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import type { Fighters } from './bouts';
import { cornerStyles, FontSizes, tapeTexts } from './layout';
import { type ComparedStat, comparedStats, getSideText } from './tape';

interface ColumnProps {
  /**
   * Supplies the text of one cell. The label column passes translate itself, which works because
   * the name of each statistic is also its label key.
   */
  getText(stat: ComparedStat): string;
  style: StyleProp<ViewStyle>;
  textStyle: StyleProp<TextStyle>;
}

/**
 * Each group has its own View, so that the column's gap separates the groups but not the lines
 * within them. The first name of a group is its key, here "age" and "winsByKo", so it must be
 * unique among the groups.
 */
const Column = ({ getText, style, textStyle }: ColumnProps) => (
  <View style={[styles.column, style]}>
    {comparedStats.map((group) => (
      <View key={group[0]}>
        {group.map((stat) => (
          <Text key={stat} numberOfLines={1} style={textStyle}>
            {getText(stat)}
          </Text>
        ))}
      </View>
    ))}
  </View>
);

/** The statistics of both fighters in two columns, with their labels in between. */
export function FighterFigures({ red, blue }: Fighters) {
  const { translate } = useTranslate();
  return (
    <View style={styles.columns}>
      <Column
        getText={(stat) => getSideText(red, stat, translate)}
        style={styles.corner}
        textStyle={[styles.stat, cornerStyles.red.text, !red && styles.unknown]}
      />
      <Column getText={translate} style={styles.labels} textStyle={tapeTexts.label} />
      <Column
        getText={(stat) => getSideText(blue, stat, translate)}
        style={styles.corner}
        textStyle={[styles.stat, cornerStyles.blue.text, !blue && styles.unknown]}
      />
    </View>
  );
}

const { TEXT_COLOR, SECONDARY_FONT_BOLD } = getTheme();
/**
 * The two corners share the remaining width equally, which keeps the labels in the middle. The
 * unknown style comes last in the text style, so it overrides the colour when a fighter has no
 * statistics and each cell is "-". A single missing value keeps the normal colour.
 */
const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: Styles.GUTTER },
  column: { gap: Styles.GUTTER_SMALL },
  corner: { flex: 1 },
  labels: { maxWidth: '50%' },
  stat: { ...tapeTexts.fighter, fontFamily: SECONDARY_FONT_BOLD, fontSize: FontSizes.NORMAL },
  unknown: { color: TEXT_COLOR },
});
