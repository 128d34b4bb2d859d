/*
 * Renders one event as a row, with its picture on one side and its title, date and notes on
 * broadcasters on the other. The focus enlarges the picture, brightens the title and brings up a
 * countdown, which can also be requested without the focus. A shared one-second clock tells the
 * card when the start has passed, and the countdown and its shade then disappear together. Whether
 * the event is on air comes from the parent and not from that clock.
 */
import { memo, useSyncExternalStore } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Countdown } from '../../components/Countdown';
import { CardBadge } from '../../components/cards/CardBadge';
import { FocusIndicator } from '../../components/cards/FocusIndicator';
import {
  shouldShowBroadcasters,
  shouldShowBroadcastersNotAvailable,
} from '../../components/cards/geoBlock';
import { ImageBackground } from '../../components/cards/ImageBackground';
import { BroadcasterPosition, WhereToWatch } from '../../components/cards/WhereToWatch';
import { everySecond } from '../../components/everySecond';
import { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { videoPlaceholder } from '../../foundation/theme/images';
import { getSourceUri } from '../../foundation/theme/imageUrls';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { ContentItem } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { getDateTimeLong, getTimezoneOffsetAt } from '../../localisation/dates';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { Gradient } from '../../platform/Gradient';
import { ZoomView } from '../../platform/ZoomView';
import {
  COUNTDOWN_FONT_SIZE,
  IMAGE_HEIGHT,
  IMAGE_WIDTH,
  SCHEDULE_WIDTH,
  TITLE_SIZE,
  UNFOCUSED_SCALE,
} from './layout';

/**
 * The component is wrapped in memo, which compares these props by identity. A new event object
 * renders the card again, while a change made inside the same object goes unnoticed.
 */
interface Props {
  event: ContentItem;
  /**
   * Affects the scale of the picture, the focus indicator, the colour of the title and the
   * countdown.
   */
  focused: boolean;
  /** Whether the card displays its countdown even without the focus. */
  showsCountdown: boolean;
  /**
   * Controls only the live badge. It is independent of startDate, so the countdown can be over
   * while the badge is still absent.
   */
  isOnAir: boolean;
}

/**
 * Kept outside the component, so that Countdown receives the same object on each render.
 */
const units = { days: 'd', hours: 'h', minutes: 'm', seconds: 's' };

/** The card of an upcoming event that is displayed to guests. */
export const GuestEventCard = memo(function GuestEventCard(props: Props) {
  const { event, focused, showsCountdown, isOnAir } = props;
  // NaN stands for a missing start. A comparison with NaN is false, so such an event never counts
  // as upcoming and gets no countdown.
  const { title, thumbnailUrl, startDate = Number.NaN, accessLevel } = event;
  const { localBroadcasters } = event;
  const { translate } = useTranslate();
  // The clock calls back each second, but React renders the card again only if the boolean has
  // changed. For a start at 20:45:00 it is true up to that moment and false from the first tick at
  // or after it, so the clock causes a single render. Returning Date.now() itself as the snapshot
  // would render each card every second.
  const isUpcoming = useSyncExternalStore(everySecond, () => startDate > Date.now());
  // The parentheses matter: && binds more tightly than ||, so without them a focused card would
  // keep its countdown after the start.
  const isCountingDown = (focused || showsCountdown) && isUpcoming;
  const color = focused ? WHITE_COLOR : TEXT_COLOR;
  // The countdown lies next to the ZoomView and not inside it, so the reduced scale of an
  // unfocused picture does not apply to its figures. It comes later in the same container, which
  // draws it over the picture. The container has a fixed size, so neither the zoom nor the
  // countdown moves the texts.
  return (
    <View style={styles.card}>
      <View style={styles.place}>
        <ZoomView scale={focused ? 1 : UNFOCUSED_SCALE} duration={200}>
          <FocusIndicator focused={focused} disableZoom>
            <ImageBackground
              source={getSourceUri(thumbnailUrl ?? '')}
              placeholder={videoPlaceholder}
              showPlaceholder
              width={IMAGE_WIDTH}
              height={IMAGE_HEIGHT}
              style={styles.picture}
            >
              {isCountingDown && (
                <Gradient to="bottom" colors={BLACK_GRADIENT} delay="40%" style={styles.shade} />
              )}
              {isOnAir && <CardBadge iconName={IconName.LIVE} />}
            </ImageBackground>
          </FocusIndicator>
        </ZoomView>
        {isCountingDown && (
          <Countdown
            startDate={startDate}
            customLabels={units}
            shouldExcludeSuffix
            showHeading={false}
            containerStyle={styles.countdown}
            digitTextStyle={styles.figures}
            unitTextStyle={styles.figures}
            timeBoxStyle={styles.unit}
            timeBoxMarginRight={Styles.GUTTER_SMALL}
          />
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[styles.title, { color }]}>
          {title}
        </Text>
        <Text style={styles.date}>
          {getDateTimeLong(startDate, undefined, getTimezoneOffsetAt(startDate))}
        </Text>
        {shouldShowBroadcasters(accessLevel, localBroadcasters) && (
          <WhereToWatch
            localBroadcasters={localBroadcasters}
            position={BroadcasterPosition.HORIZONTAL}
            imageWidth={em(3.5)}
            imageStyle={styles.logo}
            textStyle={styles.notice}
            wrapperStyle={styles.broadcasters}
          />
        )}
        {shouldShowBroadcastersNotAvailable(accessLevel, localBroadcasters) && (
          <Text style={styles.notice}>{translate(TRANSLATION_LABELS.WTW_NOT_AVAILABLE)}</Text>
        )}
      </View>
    </View>
  );
});

/**
 * The component above uses these constants only when it renders, after the module has loaded. The
 * styles read them immediately, so this line must stay before them. The theme is read once, and a
 * later change to it would not reach the card.
 */
const { WHITE_COLOR, TEXT_COLOR, GREY_COLOR, BLACK_GRADIENT, SECONDARY_FONT } = getTheme();
/**
 * The row has a minimum height and no fixed one, so long texts can make it taller, while the place
 * of the picture keeps its size. The countdown is positioned against that place, at its lower edge
 * and across its full width. The shade repeats the corner radius of the picture, so that its dark
 * end follows the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Styles.GUTTER_BIG,
    width: SCHEDULE_WIDTH,
    minHeight: IMAGE_HEIGHT,
  },
  place: { width: IMAGE_WIDTH, height: IMAGE_HEIGHT },
  picture: { borderRadius: Styles.BORDER_RADIUS_BIG },
  shade: { flex: 1, borderRadius: Styles.BORDER_RADIUS_BIG },
  countdown: {
    position: 'absolute',
    bottom: Styles.GUTTER_BIG,
    width: '100%',
    alignItems: 'center',
    // Display the units from left to right in every language, because they are Latin letters.
    writingDirection: 'ltr',
  } as ViewStyle,
  unit: { flexDirection: 'row' },
  figures: { color: WHITE_COLOR, fontFamily: SECONDARY_FONT, fontSize: COUNTDOWN_FONT_SIZE },
  // Keep a distance between the texts of two cards: on a small screen, the texts are taller than the
  // image.
  texts: { flex: 1, gap: Styles.GUTTER_SMALLER, paddingVertical: Styles.GUTTER_SMALL },
  title: { fontSize: TITLE_SIZE, fontWeight: 'bold' },
  date: { color: GREY_COLOR, fontFamily: SECONDARY_FONT, fontSize: Styles.FONT_SIZE_SMALL },
  broadcasters: { columnGap: Styles.GUTTER_SMALL, rowGap: 0 },
  logo: { height: em(1.25) },
  notice: { fontSize: Styles.FONT_SIZE_SMALL },
});
