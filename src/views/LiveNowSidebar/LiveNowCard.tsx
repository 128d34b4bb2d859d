/*
 * Renders one focusable card for a live channel: picture, channel title, programme title and a
 * progress row. The card reads the current programme from the item and passes it to small helpers
 * that tolerate missing fields, so a channel without programme data still gets a card. `getTimes`
 * feeds both the progress row and the spoken remaining time, which are worked out against the
 * clock during rendering. Focus changes go to the parent, while a press on enter opens the channel
 * directly.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusIndicator } from '../../components/cards/FocusIndicator';
import { ImageBackground } from '../../components/cards/ImageBackground';
import { ImagePlaceholder } from '../../components/cards/imagePlaceholder';
import { ProgressIndicator } from '../../components/cards/ProgressIndicator';
import { Text } from '../../components/Text';
import { FocusableElement } from '../../focus/FocusableElement';
import { getSourceUri } from '../../foundation/theme/imageUrls';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { ContentItem } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { getLocalisedTime } from '../../localisation/dates';
import { formatMinutes } from '../../localisation/service';
import { navigateToLiveChannel } from '../Video/navigateToLiveChannel';

/**
 * The current programme of a channel. Its times are strings in the service's answers, and numbers in
 * real-time messages.
 */
interface Programme {
  thumbnailUrl?: string;
  episode?: string;
  programme?: string;
  startDate?: string | number;
  endDate?: string | number;
}

const { CARD_WIDTH_SMALL, CARD_HEIGHT_SMALL, GUTTER_SMALL } = Styles;

/**
 * An empty episode name also falls through to the programme name, which `??` would not do.
 */
const getTitle = ({ episode, programme }: Programme) => episode || programme;

/**
 * Converts both forms of the times to milliseconds, so that they can be subtracted. If either time
 * is missing, the result is undefined, because neither a duration nor a position can be worked out
 * from one time alone.
 */
function getTimes({ startDate, endDate }: Programme) {
  if (!startDate || !endDate) return undefined;
  return { start: new Date(startDate).getTime(), end: new Date(endDate).getTime() };
}

function Progress({ programme }: { programme: Programme }) {
  const times = getTimes(programme);
  if (!times) return null;
  const { start, end } = times;
  // Both values are in milliseconds. For a programme from 20:00 to 21:00, at 20:15 the duration is
  // 3,600,000 and the progress 900,000. Before the start the progress is negative, and after the
  // end it is greater than the duration.
  return (
    <View style={styles.progress}>
      <Text style={styles.time}>{getLocalisedTime(start)}</Text>
      <ProgressIndicator
        duration={end - start}
        watchProgress={Date.now() - start}
        containerStyle={styles.track}
      />
      <Text style={styles.time}>{getLocalisedTime(end)}</Text>
    </View>
  );
}

interface Props {
  item: ContentItem;
  focusKey: string;
  isFirst: boolean;
  /**
   * `LiveNowSidebar` uses this to request more events when a card near the end of the list gets
   * the focus.
   */
  onFocusChange(focused: boolean): void;
}

export const LiveNowCard = memo(function LiveNowCard(props: Props) {
  const { item, focusKey, isFirst, onFocusChange } = props;
  // The empty object lets the code below read the fields without further checks; the picture then
  // comes from the item's own thumbnail.
  const programme: Programme = item.programmingInfo?.currentProgramme ?? {};
  const { translate } = useTranslate();
  const { end } = getTimes(programme) ?? {};
  // `formatMinutes` gets seconds: an end 90,000 ms ahead gives 90. A programme that is already
  // over gives 0 instead of a negative time. Without times, this stays undefined.
  const remainingTime = end && formatMinutes(Math.max(end - Date.now(), 0) / 1000);
  // The order here is the order in the accessibility label. Missing texts are filtered out before
  // joining, so they leave no stray commas.
  const spokenTexts = [
    item.title,
    getTitle(programme),
    remainingTime && translate('remaining', { duration: remainingTime }),
  ];
  return (
    <FocusableElement
      focusKey={focusKey}
      forceFocus={isFirst}
      onFocusChange={onFocusChange}
      onEnterPress={() => navigateToLiveChannel({ content: item })}
      accessibilityLabel={spokenTexts.filter(Boolean).join(', ')}
      disableZoom
    >
      {(focused) => (
        <View style={styles.card}>
          <View style={styles.row}>
            <FocusIndicator focused={focused} disableZoom>
              <ImageBackground
                source={getSourceUri(programme.thumbnailUrl || item.thumbnailUrl || '')}
                placeholder={ImagePlaceholder.VIDEO}
                showPlaceholder
                width={CARD_WIDTH_SMALL}
                height={CARD_HEIGHT_SMALL}
                style={styles.picture}
              />
            </FocusIndicator>
            <View style={styles.texts}>
              <Text subheading numberOfLines={2} style={styles.title}>
                {item.title}
              </Text>
              <Text numberOfLines={2}>{getTitle(programme)}</Text>
            </View>
          </View>
          <Progress programme={programme} />
        </View>
      )}
    </FocusableElement>
  );
});

/**
 * The progress row has the picture's width, not the card's, and its track takes the space that the
 * two times leave.
 */
const styles = StyleSheet.create({
  card: { width: Styles.LIVE_NOW_CARD_WIDTH, marginBottom: Styles.GUTTER_BIGGER },
  row: { flexDirection: 'row', alignItems: 'center' },
  picture: { borderRadius: Styles.BORDER_RADIUS_BIG },
  texts: { width: CARD_WIDTH_SMALL, marginStart: Styles.GUTTER },
  // Add a margin instead of padding: when a long text is cut off, the top of its next line would be
  // visible in the padding.
  title: { paddingBottom: 0, marginBottom: Styles.GUTTER_SMALLER },
  progress: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: GUTTER_SMALL,
    width: CARD_WIDTH_SMALL,
    marginTop: GUTTER_SMALL,
  },
  time: { fontSize: Styles.FONT_SIZE_SMALL },
  track: {
    flex: 1,
    height: Styles.GUTTER_SMALLER,
    borderRadius: Styles.GUTTER_SMALLER,
    overflow: 'hidden',
    backgroundColor: getTheme().WHITE_TRANSLUCENT,
  },
});
