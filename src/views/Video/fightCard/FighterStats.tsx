import { StyleSheet, type TextStyle, View } from 'react-native';
import { Text } from '../../../components/Text';
import { $fade } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { SubEvent } from '../../../lib/store/content/model';
import { FighterProfileSelectors } from '../../../lib/store/fighterProfile/selectors';
import { useStore } from '../../../lib/store/useStore';
import { useTranslate } from '../../../localisation/context';
import { FadeInView } from '../../../platform/FadeInView';
import { Gradient } from '../../../platform/Gradient';
import { type FightCorner, getFighterByCorner, participantOf } from './bouts';
import { FighterHeading } from './FighterHeading';
import { cornerLooks, FontSizes } from './layout';
import { getSideText, type TapeRow, tape } from './tape';

/** The tale of the tape: what both fighters of a bout bring into the ring. */
export function FighterStats({ subEvent }: { subEvent: SubEvent }) {
  const { translate } = useTranslate();
  const fighters = useStore(FighterProfileSelectors.getData).data ?? [];
  const red = getFighterByCorner(fighters, subEvent, 'red');
  const blue = getFighterByCorner(fighters, subEvent, 'blue');

  const cell = ({ key, look }: TapeRow, corner: FightCorner) => (
    <Text style={[styles.cell, cornerLooks[corner].text, looks[look]]}>
      {getSideText(corner === 'red' ? red : blue, key, translate)}
    </Text>
  );
  return (
    <FadeInView style={styles.table}>
      <Gradient to="end" colors={cornerColors} style={styles.colors} />
      <View style={styles.headings}>
        <FighterHeading corner="red" fighter={red} name={participantOf(subEvent, 'red')?.name} />
        <FighterHeading corner="blue" fighter={blue} name={participantOf(subEvent, 'blue')?.name} />
      </View>
      {tape.map((rows) => (
        <View key={rows[0]?.key}>
          {rows.map((row) => (
            <View key={row.key} style={styles.row}>
              {cell(row, 'red')}
              <Text style={styles.label}>{row.label && translate(row.label)}</Text>
              {cell(row, 'blue')}
            </View>
          ))}
        </View>
      ))}
    </FadeInView>
  );
}

const {
  WHITE_COLOR,
  TEXT_COLOR,
  TEXT_TRANSFORM,
  SECONDARY_FONT,
  SECONDARY_FONT_BOLD,
  RED_CORNER_COLOR,
  BLUE_CORNER_COLOR,
} = getTheme();

const cornerColors = [
  $fade(RED_CORNER_COLOR, 0.6),
  'transparent',
  'transparent',
  $fade(BLUE_CORNER_COLOR, 0.6),
];

const looks = StyleSheet.create<Record<TapeRow['look'], TextStyle>>({
  text: { fontSize: FontSizes.SMALL },
  quiet: { color: TEXT_COLOR, fontSize: FontSizes.SMALLER },
  figure: { fontFamily: SECONDARY_FONT_BOLD, fontSize: FontSizes.NORMAL },
});

const styles = StyleSheet.create({
  table: { gap: Styles.GUTTER_SMALL, paddingBottom: Styles.GUTTER_SMALL },
  colors: { position: 'absolute', inset: 0 },
  headings: { flexDirection: 'row', gap: Styles.GUTTER_BIG },
  row: { flexDirection: 'row', alignItems: 'baseline', paddingHorizontal: Styles.GUTTER_SMALLER },
  cell: { flex: 1, color: WHITE_COLOR },
  label: {
    // Long enough for the longest word.
    width: 11 * FontSizes.SMALLER,
    color: TEXT_COLOR,
    fontFamily: SECONDARY_FONT,
    fontSize: FontSizes.SMALLER,
    textAlign: 'center',
    textTransform: TEXT_TRANSFORM,
  },
});
