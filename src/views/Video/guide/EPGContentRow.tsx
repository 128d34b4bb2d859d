import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusIndicator } from '../../../components/cards/FocusIndicator';
import { ImageBackground } from '../../../components/cards/ImageBackground';
import { ImagePlaceholder } from '../../../components/cards/imagePlaceholder';
import { Text } from '../../../components/Text';
import { getSourceUri } from '../../../foundation/theme/imageUrls';
import { Styles } from '../../../foundation/theme/metrics';
import { getLocalisedDateTime, getLocalisedTime, isToday } from '../../../localisation/dates';
import { LiveNowBadge } from './LiveNowBadge';
import type { SidebarProgramme } from './sidebarProgramme';

/** Returns the start time of a programme as text. Adds the weekday if the programme isn't on today. */
export const formatStartTime = (startTime: number) =>
  isToday(startTime)
    ? getLocalisedTime(startTime)
    : getLocalisedDateTime(startTime, { dateFormat: 'EEEE p' });

interface Props {
  event: SidebarProgramme;
  focused?: boolean;
}

/** A programme in the guide beside a video. */
export const EPGContentRow = memo(function EPGContentRow({ event, focused }: Props) {
  const { title, startTime, description, thumbnailImage = '' } = event;
  return (
    <View style={styles.row}>
      <FocusIndicator focused={focused} disableZoom>
        <ImageBackground
          source={getSourceUri(thumbnailImage)}
          placeholder={ImagePlaceholder.VIDEO}
          showPlaceholder
          width={PICTURE_WIDTH}
          height={PICTURE_HEIGHT}
          style={styles.picture}
        />
      </FocusIndicator>
      <View style={styles.texts}>
        <View style={styles.time}>
          <Text style={styles.small}>{formatStartTime(startTime)}</Text>
          <LiveNowBadge programme={event} />
        </View>
        <Text subheading numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {Boolean(description) && (
          <Text numberOfLines={2} style={styles.small}>
            {description}
          </Text>
        )}
      </View>
    </View>
  );
});

/**
 * Width of a programme's image in pixels. It depends on the screen: an image as wide as a card would
 * leave too little space for texts on small screens.
 */
const PICTURE_WIDTH = Math.round(0.14 * Styles.DEVICE_WIDTH);
const PICTURE_HEIGHT = Math.round((PICTURE_WIDTH * 9) / 16);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Styles.GUTTER },
  picture: { borderRadius: Styles.BORDER_RADIUS_BIG },
  texts: { flex: 1 },
  time: { flexDirection: 'row', alignItems: 'center', gap: Styles.GUTTER_SMALL },
  small: { fontSize: Styles.FONT_SIZE_SMALL },
  title: { paddingBottom: 0, marginVertical: Styles.PADDING_SMALLEST },
});
