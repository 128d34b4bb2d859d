import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { fixedColors } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import type { SessionVideo } from '../../../lib/store/video/model';
import { getLocalisedDateTime } from '../../../localisation/dates';
import { FORMAT_KEYS } from '../../../localisation/formats';

const dateFormat = FORMAT_KEYS.upcomingEvent.patternLib;

/** The start time and the location of an event, if they are known. */
export const TimeAndPlace = ({ startDate, location }: SessionVideo) => (
  <View style={styles.lines}>
    {startDate ? (
      <Text style={styles.text}>
        {getLocalisedDateTime(startDate, { dateFormat, hideYear: true })}
      </Text>
    ) : null}
    {location && (
      <View style={styles.location}>
        <Icon
          name={IconName.LOCATION}
          width={Styles.ICON_SIZE}
          height={Styles.ICON_SIZE}
          fill={fixedColors.WHITE_COLOR}
        />
        <Text style={styles.text}>{location}</Text>
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  lines: { gap: Styles.GUTTER_SMALL },
  text: { color: fixedColors.WHITE_COLOR },
  location: { flexDirection: 'row', alignItems: 'center', gap: Styles.GUTTER_SMALL },
});
