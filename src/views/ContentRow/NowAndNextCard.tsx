import { memo, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { em as kitEm } from '../../cardkit/metrics';
import { NowAndNextCard as Card } from '../../cardkit/NowAndNextCard';
import { FocusIndicator } from '../../components/cards/FocusIndicator';
import { everySecond } from '../../components/everySecond';
import { isFireTV, isXbox } from '../../foundation/identity';
import { em, isLowRes, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { ContentItem, EpgProgramme } from '../../lib/store/content/model';
import { useLabels } from '../../localisation/context';
import { getLocalisedTime } from '../../localisation/dates';
import { EPG_NOW_AND_NEXT_LABELS } from '../../localisation/labelKeys';
import { isAndroid, isPlatformAndroidtv, isWebBased } from '../../platform/detection';
import { ContentLock } from './ContentLock';

interface Props {
  /** A channel. Its programmes may include past ones. */
  content: ContentItem;
  isFocused: boolean;
  isLocked: boolean;
  /**
   * Whether the row is near the visible part of the screen. Otherwise, the image of the programme isn't
   * loaded.
   */
  isInView?: boolean;
}

function getFontSizeMultiplier(): number {
  if (isXbox) return 1.4;
  // Compensate for the smaller `em` of the card kit on Android.
  if (isAndroid) return (1.5 * em(1)) / kitEm(1);
  return isLowRes ? 1.3 : 1.5;
}

function getImageResolutionMultiplier(): number {
  if (isFireTV || isLowRes) return 2;
  return isPlatformAndroidtv ? 1.75 : 1;
}

const getTitle = (programme?: EpgProgramme) => programme?.episode || programme?.programme;

const { NOW, NEXT } = EPG_NOW_AND_NEXT_LABELS;

/** The card of a channel with its current programme and the next one. */
export const NowAndNextCard = memo(function NowAndNextCard(props: Props) {
  const { content, isFocused, isLocked, isInView = true } = props;
  const { programmes = [] } = content;
  // Find the first programme that hasn't ended yet, and check again every second.
  const now = useSyncExternalStore(everySecond, () =>
    // Don't check the start time: if the device's clock is behind, no programme would seem to have
    // started.
    programmes.find(({ endDate }) => Date.now() < endDate),
  );
  const next = now && programmes[programmes.indexOf(now) + 1];
  const labels = useLabels([NOW, NEXT]);
  const lock = isLocked ? <ContentLock isNowAndNext /> : undefined;
  return (
    <View style={styles.card}>
      <FocusIndicator focused={isFocused}>
        <Card
          {...cardProps}
          imageUrl={isInView ? now?.thumbnailUrl : undefined}
          iconUrl={isLocked ? '' : content.logoUrl}
          nowLabel={labels[NOW].value}
          nowText={getTitle(now)}
          nextLabel={labels[NEXT].value}
          nextTime={getLocalisedTime(next?.startDate)}
          nextText={getTitle(next)}
          isFocused={isFocused}
          CardBadge={lock}
          CardLockIcon={lock}
        />
      </FocusIndicator>
    </View>
  );
});

const styles = StyleSheet.create({
  card: { marginHorizontal: 1 },
  hoverStyles: { borderWidth: Styles.BORDER, borderRadius: Styles.BORDER_RADIUS_BIG },
});

const { BACKGROUND_COLOR, PRIMARY_COLOR, WHITE_COLOR, GREY_COLOR } = getTheme();
const cardProps = {
  cardWidth: isWebBased ? Styles.CARD_WIDTH_WIDE : Styles.CARD_WIDTH_WIDE_NOW_NEXT,
  imageWidth: Styles.CARD_WIDTH,
  iconWidth: Styles.HERO_THUMBNAIL_WIDTH,
  fontSizeMultiplier: getFontSizeMultiplier(),
  imageResolutionMultiplier: getImageResolutionMultiplier(),
  // Don't enlarge the focused card here: `FocusIndicator` does this already.
  cardAnimationScale: 1,
  focusStyles: styles.hoverStyles,
  backgroundColor: BACKGROUND_COLOR,
  headerColor: PRIMARY_COLOR,
  textColor: WHITE_COLOR,
  timeColor: GREY_COLOR,
};
