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

/** As many pictures as make a collage. */
const COLLAGE = 4;

const size = getCardDimensions({});
const half = { width: size.width / 2, height: size.height / 2 };

function Pictures({ thumbnails }: Pick<WatchlistRecord, 'thumbnails'>) {
  // Titles without a picture may leave gaps among them.
  const pictures = [...new Set(thumbnails)].filter(Boolean);
  if (pictures.length === 0) {
    const { ICON_SIZE_XLARGE } = Styles;
    return (
      <View style={styles.empty}>
        <Icon name={IconName.WATCHLIST_ADD} width={ICON_SIZE_XLARGE} height={ICON_SIZE_XLARGE} />
      </View>
    );
  }
  const isCollage = pictures.length >= COLLAGE;
  return pictures
    .slice(0, isCollage ? COLLAGE : 1)
    .map((picture) => (
      <ImageBackground
        key={picture}
        source={getSourceUri(picture)}
        placeholder={getCardPlaceholder({})}
        showPlaceholder
        {...(isCollage ? half : size)}
      />
    ));
}

/** A watchlist among the others: its name over its first titles. */
export const WatchlistCard = memo(function WatchlistCard({ cardContent, focused }: Props) {
  const scale = getRealmFontScale(useRealmSettings().settings);
  return (
    <FocusIndicator focused={focused}>
      <View style={styles.tile}>
        <Pictures thumbnails={cardContent.thumbnails} />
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
    // Of the text and not around it: the dots of a centred text that is cut stand in it.
    paddingHorizontal: PADDING_SMALL,
  },
});
