/*
 * Shows one side of a bout: the photo next to the description and the name. Photo and texts have
 * the same order in the markup for both corners, and the red side reverses its row, so that its
 * photo ends up at the inner edge. The corner also selects the placeholder and the text alignment
 * from cornerStyles.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { generateImageUrlWithDimension } from '../../../foundation/theme/imageUrls';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { Participant as ParticipantData } from '../../../lib/store/content/model';
import { Picture } from '../../../platform/Picture';
import type { FightCorner } from './bouts';
import { containerWidth, cornerStyles, FontSizes } from './layout';
import { MISSING } from './tape';

interface Props {
  corner: FightCorner;
  /** Undefined until the fighter has been announced. */
  participant?: ParticipantData;
}

/**
 * A fighter on the card of a closed bout. The photos of both fighters are in the middle of the card.
 */
export function Participant({
  corner,
  participant: { name, description, thumbnailUrl } = {},
}: Props) {
  // A participant that is undefined falls back to an empty object, so the name becomes "-" and the
  // description stays empty. The default doesn't apply to null, which participantOf therefore
  // turns into undefined.
  return (
    <View style={[styles.side, corner === 'red' && styles.mirrored]}>
      <Picture
        source={generateImageUrlWithDimension(thumbnailUrl, 256, 160)}
        placeholder={cornerStyles[corner].placeholder}
        style={styles.picture}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[styles.description, cornerStyles[corner].text]}>
          {description}
        </Text>
        <Text numberOfLines={2} style={[styles.name, cornerStyles[corner].text]}>
          {name ?? MISSING}
        </Text>
      </View>
    </View>
  );
}

const { TITLE_COLOR, TEXT_COLOR, SECONDARY_FONT_BOLD } = getTheme();
/**
 * Sizes follow the card's width: if it is 768 pixels wide, the photo measures about 161 by 100.
 * That ratio of about 1.62 is close to the 256 by 160 in the image request, so little is cropped.
 */
const styles = StyleSheet.create({
  side: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Styles.GUTTER_SMALL },
  mirrored: { flexDirection: 'row-reverse' },
  // Crop the photo so that the fighter's head stays visible.
  picture: {
    width: 0.21 * containerWidth,
    height: 0.13 * containerWidth,
    objectPosition: 'center 15%',
  } as object,
  texts: { flex: 1 },
  description: {
    color: TEXT_COLOR,
    fontSize: FontSizes.SMALLER,
    textTransform: 'uppercase',
  },
  name: {
    color: TITLE_COLOR,
    fontFamily: SECONDARY_FONT_BOLD,
    fontSize: FontSizes.SMALL,
    textTransform: 'uppercase',
  },
});
