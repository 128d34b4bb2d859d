import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusIndicator } from '../../../components/cards/FocusIndicator';
import { ImageBackground } from '../../../components/cards/ImageBackground';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { useRealmSettings } from '../../../foundation/realm/RealmContext';
import { getCardPlaceholder } from '../../../foundation/theme/cardLooks';
import { getCardDimensions } from '../../../foundation/theme/cards';
import { getSourceUri } from '../../../foundation/theme/imageUrls';
import { getRealmFontScale, getRealmFontSize, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { WatchlistRecord } from '../../../lib/store/watchlist/actions';
import { Gradient } from '../../../platform/Gradient';

interface Props {
  cardContent: WatchlistRecord;
  focused: boolean;
}

/** Number of images in a collage. If there are fewer, the card displays only the first one. */
const COLLAGE_SIZE = 4;

const size = getCardDimensions({});
const halfSize = { width: size.width / 2, height: size.height / 2 };

function Images({ thumbnails }: Pick<WatchlistRecord, 'thumbnails'>) {
  // Skip duplicates, and the empty entries of titles without an image.
  const images = [...new Set(thumbnails)].filter(Boolean);
  if (images.length === 0) {
    const { ICON_SIZE_XLARGE } = Styles;
    return (
      <View style={styles.empty}>
        <Icon name={IconName.WATCHLIST_ADD} width={ICON_SIZE_XLARGE} height={ICON_SIZE_XLARGE} />
      </View>
    );
  }
  const isCollage = images.length >= COLLAGE_SIZE;
  return images
    .slice(0, isCollage ? COLLAGE_SIZE : 1)
    .map((image) => (
      <ImageBackground
        key={image}
        source={getSourceUri(image)}
        placeholder={getCardPlaceholder({})}
        showPlaceholder
        {...(isCollage ? halfSize : size)}
      />
    ));
}

/** The card of a watchlist, with its name and the images of its first titles. */
export const WatchlistCard = memo(function WatchlistCard({ cardContent, focused }: Props) {
  const scale = getRealmFontScale(useRealmSettings().settings);
  return (
    <FocusIndicator focused={focused}>
      <View style={styles.tile}>
        <Images thumbnails={cardContent.thumbnails} />
        <Gradient to="bottom" colors={getTheme().BLACK_GRADIENT} delay="50%" style={styles.strip}>
          <Text
            numberOfLines={2}
            style={[styles.name, { fontSize: getRealmFontSize(Styles.FONT_SIZE_SMALL, scale) }]}
          >
            {cardContent.name}
          </Text>
        </Gradient>
      </View>
    </FocusIndicator>
  );
});

const { PADDING_SMALL } = Styles;
const styles = StyleSheet.create({
  tile: { ...size, flexDirection: 'row', flexWrap: 'wrap' },
  empty: {
    ...size,
    alignItems: 'center',
    paddingTop: '15%',
    backgroundColor: getTheme().TAB_NAV_COLOR,
  },
  strip: {
    position: 'absolute',
    inset: 0,
    justifyContent: 'flex-end',
    paddingBottom: PADDING_SMALL,
  },
  name: {
    color: getTheme().WHITE_COLOR,
    textAlign: 'center',
    // Set the padding on the text, not around it: the ellipsis of a shortened, centred text is
    // displayed in the padding.
    paddingHorizontal: PADDING_SMALL,
  },
});
