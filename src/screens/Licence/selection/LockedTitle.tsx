import { StyleSheet, type TextStyle, View } from 'react-native';
import { Text } from '../../../components/Text';
import { generateImageUrlWithDimension } from '../../../foundation/theme/imageUrls';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { ContentItem } from '../../../lib/store/content/model';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { Picture } from '../../../platform/Picture';

/** The heading above the plans: the locked title with its image, and the advice to upgrade. */
export function LockedTitle({ title }: { title?: Partial<ContentItem> }) {
  const { translate } = useTranslate();
  const { thumbnailUrl, title: name } = title ?? {};
  return (
    <View style={styles.row}>
      {thumbnailUrl && (
        <Picture
          source={generateImageUrlWithDimension(thumbnailUrl, WIDTH, HEIGHT)}
          style={styles.image}
        />
      )}
      <View style={styles.texts}>
        {name && (
          <Text level={1} numberOfLines={2} style={styles.name}>
            {name}
          </Text>
        )}
        <Text level={name ? 2 : 1} numberOfLines={2} style={name ? styles.heading : styles.name}>
          {translate(TRANSLATION_LABELS.UPGRADE_YOUR_PLAN_TO_WATCH)}
        </Text>
      </View>
    </View>
  );
}

const WIDTH = em(9);
const HEIGHT = (WIDTH * 9) / 16;
const { WHITE_COLOR, GREY_COLOR, SECONDARY_FONT, TEXT_TRANSFORM } = getTheme();

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Styles.GUTTER_BIG,
    maxWidth: '80%',
  },
  image: { width: WIDTH, height: HEIGHT, borderRadius: Styles.BORDER_RADIUS_BIGGER },
  texts: { flexShrink: 1, gap: Styles.GUTTER_SMALLER },
  name: {
    color: WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_TITLE,
    fontWeight: 'bold',
    textTransform: TEXT_TRANSFORM,
  },
  heading: { color: GREY_COLOR, fontFamily: SECONDARY_FONT, textWrap: 'balance' } as TextStyle,
});
