import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProgressiveImage } from '../../../components/cards/ProgressiveImage';
import { Text } from '../../../components/Text';
import { $fade } from '../../../foundation/theme/colors';
import { getSourceUriWithDimension } from '../../../foundation/theme/imageUrls';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { useTranslate } from '../../../localisation/context';
import { EPG_MENU_LABELS, TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { Gradient } from '../../../platform/Gradient';
import { EPGPanel } from './EPGPanel';
import { EPG_CHANNEL_HEIGHT } from './layout';
import { ProgrammeTexts } from './ProgrammeTexts';
import {
  getCardWidth,
  getExpandedRange,
  isLiveBroadcast,
  type VisibleTimeRange,
} from './timeModel';
import { useIsOnAir } from './useIsOnAir';

interface Props extends EpgProgramme {
  /** Whether the service marks the programme as a live broadcast. This stays true after its end. */
  isLiveContent?: boolean;
  isFocused?: boolean;
  /** Label key of the text on a card without a programme. */
  label?: string;
  visibleTimeRange: VisibleTimeRange;
}

/**
 * Time after which a focused card loads its image, in milliseconds. Cards that the focus only passes
 * load none.
 */
const THUMBNAIL_DELAY_MS = 200;

/** The image of the focused programme, at the end of its card. It fades out towards the texts. */
function Thumbnail({ url, width }: { url: string; width: number }) {
  const [shouldLoad, setShouldLoad] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setShouldLoad(true), THUMBNAIL_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!shouldLoad) return null;
  return (
    <View style={styles.thumbnail}>
      <ProgressiveImage
        source={getSourceUriWithDimension(url, IMAGE_WIDTH, EPG_CHANNEL_HEIGHT)}
        hidePlaceholder
        width={Math.min(width, IMAGE_WIDTH)}
        height={EPG_CHANNEL_HEIGHT}
      />
      <Gradient to="end" colors={GRADIENT_COLORS} style={StyleSheet.absoluteFill} />
    </View>
  );
}

/** The card of a programme. Its width shows how long the programme is. */
export const EPGEvent = memo(function EPGEvent(props: Props) {
  const { id, startDate, endDate, episode, thumbnailUrl, visibleTimeRange } = props;
  const { isLiveContent, isFocused = false, label = TRANSLATION_LABELS.NO_PROGRAMME_GUIDE } = props;
  const { translate } = useTranslate();
  const isOnAir = useIsOnAir(startDate, endDate);
  const width = getCardWidth(startDate, endDate, visibleTimeRange);

  const [from, to] = isFocused ? getExpandedRange(props, visibleTimeRange) : [startDate, endDate];
  const displayedWidth = getCardWidth(from, to, visibleTimeRange);
  const isLive = isLiveBroadcast({ live: isLiveContent, endDate });
  const hasBadge = isLive && !isFocused && width >= MIN_WIDTH_WITH_BADGE;

  return (
    <View testID={`programme-item-${id}`} style={[styles.card, { width }]}>
      <EPGPanel
        focused={isFocused}
        isBright={isOnAir && Boolean(episode)}
        style={[{ width: displayedWidth }, from < startDate && styles.atEnd]}
      >
        {isFocused && thumbnailUrl ? <Thumbnail url={thumbnailUrl} width={displayedWidth} /> : null}
        {episode ? (
          <ProgrammeTexts programme={props} width={displayedWidth} {...{ isOnAir, isFocused }} />
        ) : (
          <Text numberOfLines={1} style={styles.message}>
            {translate(label)}
          </Text>
        )}
        {hasBadge && (
          <Text style={[styles.badge, isOnAir && styles.badgeOnAir]}>
            {translate(EPG_MENU_LABELS.LIVE)}
          </Text>
        )}
      </EPGPanel>
    </View>
  );
});

const { WHITE_COLOR, BACKGROUND_COLOR, ERROR_COLOR, ...theme } = getTheme();
const MIN_WIDTH_WITH_BADGE = em(4);
const IMAGE_WIDTH = (EPG_CHANNEL_HEIGHT * 16) / 9;
const GRADIENT_COLORS = [BACKGROUND_COLOR, $fade(BACKGROUND_COLOR, 0.7)];
const styles = StyleSheet.create({
  card: { height: EPG_CHANNEL_HEIGHT },
  atEnd: { position: 'absolute', insetInlineEnd: 0 },
  thumbnail: { position: 'absolute', insetInlineEnd: 0 },
  message: { margin: 'auto', opacity: Styles.EPG_EVENT_OPACITY },
  badge: {
    position: 'absolute',
    bottom: Styles.GUTTER,
    insetInlineEnd: Styles.GUTTER,
    paddingHorizontal: Styles.PADDING_SMALLER,
    borderRadius: Styles.BORDER_RADIUS,
    backgroundColor: $fade(WHITE_COLOR, 0.7),
    color: WHITE_COLOR,
    fontFamily: theme.SECONDARY_FONT_BOLD,
    fontSize: Styles.FONT_SIZE_SMALLER,
    fontWeight: 'bold',
    textTransform: theme.TEXT_TRANSFORM,
  },
  badgeOnAir: { backgroundColor: ERROR_COLOR },
});
