import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { $fade } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { getLocalisedTime, HALF_HOUR } from '../../../localisation/dates';
import { EPG_MARGIN_LEFT, EPG_TIMEBAR_HEIGHT, EPG_TIMESLOT_WIDTH, EPG_WIDTH } from './layout';

interface Props {
  /** Start and end of the period that the guide displays, as ISO 8601 dates. */
  from: string;
  to: string;
}

/** The times above the programmes, one for each half hour. */
export const EPGTimebar = memo(function EPGTimebar({ from, to }: Props) {
  const start = Date.parse(from);
  const length = Math.max(0, Math.ceil((Date.parse(to) - start) / HALF_HOUR));
  const slots = Array.from({ length }, (_, index) => start + index * HALF_HOUR);
  return (
    <View style={styles.bar}>
      {slots.map((slot) => (
        <View key={slot} style={styles.slot}>
          <Text style={styles.time}>{getLocalisedTime(slot)}</Text>
        </View>
      ))}
    </View>
  );
});

const { WHITE_COLOR } = getTheme();
const styles = StyleSheet.create({
  bar: {
    zIndex: 1,
    flexDirection: 'row',
    width: EPG_WIDTH,
    height: EPG_TIMEBAR_HEIGHT,
    marginStart: EPG_MARGIN_LEFT,
    marginBottom: Styles.GUTTER_SMALLER,
  },
  slot: {
    justifyContent: 'center',
    width: EPG_TIMESLOT_WIDTH,
    borderEndWidth: 1,
    borderEndColor: $fade(WHITE_COLOR, 0.2),
  },
  // Align the times with the titles of the programmes.
  time: { marginStart: Styles.GUTTER_SMALL, color: WHITE_COLOR },
});
