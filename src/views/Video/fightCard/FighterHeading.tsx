import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { generateImageUrlWithDimension } from '../../../foundation/theme/imageUrls';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { FighterStatsModel } from '../../../lib/store/fighterProfile/fighterStats';
import { useTranslate } from '../../../localisation/context';
import { Picture } from '../../../platform/Picture';
import type { FightCorner } from './bouts';
import { containerWidth, cornerStyles, FontSizes } from './layout';
import { BLANK, getSideText, MISSING } from './tape';

interface Props {
  corner: FightCorner;
  /** Undefined while the statistics of the fighter are being loaded, and if there are none. */
  fighter?: FighterStatsModel;
  /** Name of the fighter in the data of the bout. It is displayed while there are no statistics. */
  name?: string;
}

/**
 * Splits a name into the first name and the rest, which are displayed in two lines. A single word
 * counts as the last name.
 */
function splitName(name?: string | null): Partial<FighterStatsModel> {
  const [firstName, ...rest] = (name || MISSING).trim().split(/\s+/);
  return rest.length > 0 ? { firstName, lastName: rest.join(' ') } : { lastName: firstName };
}

const fields = ['firstName', 'lastName', 'record', 'streak'] as const;

/** The photo of a fighter, with the name and the record. */
export function FighterHeading({ corner, fighter, name }: Props) {
  const { translate } = useTranslate();
  const cornerStyle = cornerStyles[corner];
  const nameLines = splitName(name);
  return (
    <View style={[styles.heading, styles[corner]]}>
      <View style={cornerStyle.picture}>
        <Picture
          source={generateImageUrlWithDimension(fighter?.photos[corner], 'AUTO', 800)}
          placeholder={cornerStyle.placeholder}
          style={styles.photo}
        />
      </View>
      <View style={[styles.texts, corner === 'red' ? styles.redTexts : styles.blueTexts]}>
        {fields.map((key) => (
          <Text key={key} style={[styles.text, cornerStyle.text, styles[key]]}>
            {fighter ? getSideText(fighter, key, translate) : (nameLines[key] ?? BLANK)}
          </Text>
        ))}
      </View>
    </View>
  );
}

const { WHITE_COLOR, TEXT_COLOR, SECONDARY_FONT_BOLD } = getTheme();
const PHOTO_WIDTH = 0.18 * containerWidth;

const styles = StyleSheet.create({
  heading: { flex: 1, alignItems: 'center' },
  red: { flexDirection: 'row' },
  blue: { flexDirection: 'row-reverse' },
  photo: { width: PHOTO_WIDTH, height: 1.35 * PHOTO_WIDTH, objectPosition: 'center 15%' } as object,
  texts: { flex: 1 },
  // Let long names overlap the photo, but not the face.
  redTexts: { marginStart: -0.15 * PHOTO_WIDTH },
  blueTexts: { marginEnd: -0.15 * PHOTO_WIDTH },
  text: { color: WHITE_COLOR, ...Styles.TEXT_SHADOW },
  firstName: { fontSize: FontSizes.SMALL, textTransform: 'uppercase' },
  lastName: {
    fontFamily: SECONDARY_FONT_BOLD,
    fontSize: FontSizes.BIG,
    textTransform: 'uppercase',
  },
  record: { fontFamily: SECONDARY_FONT_BOLD, fontSize: FontSizes.NORMAL },
  streak: { color: TEXT_COLOR, fontSize: FontSizes.SMALLER },
});
