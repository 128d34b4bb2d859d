import { memo, type ReactElement, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { getCardPlaceholder } from '../../foundation/theme/cardLooks';
import { getCardDimensions } from '../../foundation/theme/cards';
import { getSourceUri } from '../../foundation/theme/imageUrls';
import { getRealmFontScale, getRealmFontSize, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { ContentItem } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { PLAYLIST_LABELS } from '../../localisation/labelKeys';
import { isWebBased } from '../../platform/detection';
import { Gradient } from '../../platform/Gradient';
import { Text } from '../Text';
import { CardCentreIcon } from './CardCentreIcon';
import { FocusedCardImage } from './FocusedCardImage';
import { FocusIndicator } from './FocusIndicator';
import { ImageBackground } from './ImageBackground';
import { TextBadge } from './TextBadge';

interface Props {
  /** A playlist or a series. */
  data: ContentItem;
  focused?: boolean;
  isMetadataHidden?: boolean;
  isPoster?: boolean;
  /** Whether the card is almost square, with space for a description. */
  isPlaylistStyle?: boolean;
  /** Whether the card displays only its title, without a description. */
  isPlaylistLandscape?: boolean;
  /** Icon in the middle of the card. */
  icon?: ReactElement;
}

function Metadata({ data, isPlaylistLandscape }: Props) {
  const scale = getRealmFontScale(useRealmSettings().settings);
  const titleSize = { fontSize: getRealmFontSize(Styles.FONT_SIZE, scale) };
  // Whether the title takes two lines. The description then has two lines at most.
  const [hasLongTitle, setHasLongTitle] = useState(false);
  // Display fewer lines of enlarged texts, so that the title stays on the dark background.
  const maxLines = Math.max(2, Math.min(4, Math.floor(4 / (scale || 1))));
  const { BLACK_GRADIENT } = getTheme();
  if (isPlaylistLandscape) {
    return (
      <Gradient to="bottom" colors={BLACK_GRADIENT} delay="35%" style={styles.strip}>
        <Text numberOfLines={2} style={[styles.title, styles.centred, titleSize]}>
          {data.title}
        </Text>
      </Gradient>
    );
  }
  return (
    <Gradient to="bottom" colors={BLACK_GRADIENT} style={styles.lowerHalf}>
      <Gradient to="top" colors={[BLACK_TRANSLUCENT_DARK, 'transparent']} style={styles.edge} />
      <Text
        numberOfLines={2}
        onLayout={({ nativeEvent }) =>
          setHasLongTitle(nativeEvent.layout.height > 2 * titleSize.fontSize)
        }
        style={[styles.title, styles.heading, titleSize]}
      >
        {data.title}
      </Text>
      {data.description && (
        <Text
          numberOfLines={isWebBased || hasLongTitle ? 2 : maxLines}
          style={[
            styles.description,
            {
              fontSize: getRealmFontSize(Styles.FONT_SIZE_SMALLER, scale),
              lineHeight: 1.1 * titleSize.fontSize,
            },
          ]}
        >
          {data.description}
        </Text>
      )}
    </Gradient>
  );
}

/** The card of a playlist or a series, with the number of its videos. */
export const PlaylistCard = memo(function PlaylistCard(props: Props) {
  const { data, focused, isMetadataHidden, isPoster, isPlaylistStyle = true, icon } = props;
  const { vodCount, coverUrl, smallCoverUrl } = data;
  const { translate } = useTranslate();
  const kind = { isPoster, isPlaylist: isPlaylistStyle };
  const size = getCardDimensions(kind);
  const countLabel =
    vodCount === 1 ? PLAYLIST_LABELS.VIDEO_COUNT : PLAYLIST_LABELS.VIDEO_COUNT_PLURAL;
  return (
    <FocusIndicator focused={focused}>
      <ImageBackground
        source={getSourceUri((isMetadataHidden && data.titleUrl) || smallCoverUrl || '')}
        placeholder={getCardPlaceholder(kind)}
        showPlaceholder
        {...size}
      >
        <FocusedCardImage url={coverUrl} focused={focused} {...size} />
        <TextBadge text={vodCount ? translate(countLabel, { vodCount }) : undefined} />
        {icon && <CardCentreIcon icon={icon} gradient={getTheme().BLACK_GRADIENT} />}
        {!isMetadataHidden && <Metadata {...props} />}
      </ImageBackground>
    </FocusIndicator>
  );
});

const { WHITE_COLOR, BLACK_TRANSLUCENT_DARK, SECONDARY_FONT } = getTheme();
const { GUTTER, GUTTER_SMALL, GUTTER_SMALLER } = Styles;
/** Horizontal padding of the texts. The ellipsis of a truncated text needs this space. */
const TEXT_PADDING = GUTTER + GUTTER_SMALLER;

const styles = StyleSheet.create({
  lowerHalf: {
    position: 'absolute',
    top: '50%',
    bottom: 0,
    insetInline: 0,
    justifyContent: 'flex-end',
    paddingTop: GUTTER_SMALL,
    paddingBottom: GUTTER,
    backgroundColor: BLACK_TRANSLUCENT_DARK,
  },
  // Let the dark background begin with a gradient: a hard edge across the image would cut through
  // faces.
  edge: { position: 'absolute', bottom: '100%', insetInline: 0, height: Styles.GUTTER_BIGGER },
  strip: {
    position: 'absolute',
    inset: 0,
    justifyContent: 'flex-end',
    paddingBottom: 2 * GUTTER_SMALLER,
  },
  title: { color: WHITE_COLOR, fontWeight: 'bold' },
  centred: { textAlign: 'center', paddingHorizontal: 2 * GUTTER_SMALLER },
  heading: { textTransform: 'uppercase', paddingHorizontal: TEXT_PADDING },
  description: {
    paddingHorizontal: TEXT_PADDING,
    marginTop: GUTTER_SMALL,
    fontFamily: SECONDARY_FONT,
  },
});
