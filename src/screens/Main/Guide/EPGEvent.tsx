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
import { getCardWidth, getGrownRange, isLiveBroadcast, type VisibleTimeRange } from './timeModel';
import { useIsOnAir } from './useIsOnAir';

interface Props extends EpgProgramme {
  /** Whether the programme is a live broadcast. */
  isLiveContent?: boolean;
  isFocused?: boolean;
  /** Key of the text that a card without a programme shows. */
  label?: string;
  visibleTimeRange: VisibleTimeRange;
}

/** Delay before the focused card loads its picture. Cards that the focus only passes load none. */
const THUMBNAIL_DELAY_MS = 200;

/** The picture of the focused programme, at the end of its card. It fades out towards the texts. */
function Thumbnail({ url, width }: { url: string; width: number }) {
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), THUMBNAIL_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isDue) return null;
  return (
    <View style={styles.thumbnail}>
      <ProgressiveImage
        source={getSourceUriWithDimension(url, PICTURE_WIDTH, EPG_CHANNEL_HEIGHT)}
        hidePlaceholder
        width={Math.min(width, PICTURE_WIDTH)}
        height={EPG_CHANNEL_HEIGHT}
      />
      <Gradient to="end" colors={SHADE} style={StyleSheet.absoluteFill} />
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

  const [from, to] = isFocused ? getGrownRange(props, visibleTimeRange) : [startDate, endDate];
  const shownWidth = getCardWidth(from, to, visibleTimeRange);
  const isLive = isLiveBroadcast({ live: isLiveContent, endDate });
  const hasBadge = isLive && !isFocused && width >= BADGE_ROOM;

  return (
    <View testID={`programme-item-${id}`} style={[styles.card, { width }]}>
      <EPGPanel
        focused={isFocused}
        isBright={isOnAir && Boolean(episode)}
        style={[{ width: shownWidth }, from < startDate && styles.atEnd]}
      >
        {isFocused && thumbnailUrl ? <Thumbnail url={thumbnailUrl} width={shownWidth} /> : null}
        {episode ? (
          <ProgrammeTexts programme={props} width={shownWidth} {...{ isOnAir, isFocused }} />
        ) : (
          <Text numberOfLines={1} style={styles.nothing}>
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
const BADGE_ROOM = em(4);
const PICTURE_WIDTH = (EPG_CHANNEL_HEIGHT * 16) / 9;
const SHADE = [BACKGROUND_COLOR, $fade(BACKGROUND_COLOR, 0.7)];
const styles = StyleSheet.create({
  card: { height: EPG_CHANNEL_HEIGHT },
  atEnd: { position: 'absolute', insetInlineEnd: 0 },
  thumbnail: { position: 'absolute', insetInlineEnd: 0 },
  nothing: { margin: 'auto', opacity: Styles.EPG_EVENT_OPACITY },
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
