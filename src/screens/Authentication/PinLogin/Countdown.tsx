import { StyleSheet, View } from 'react-native';
import { useTimeLeft } from '../../../components/useTimeLeft';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { FadeInView } from '../../../platform/FadeInView';
import { Figures } from '../../../platform/Figures';
import { RevealView } from '../../../platform/RevealView';
import { CountdownExpiration } from './CodeSignIn';

const { EXPIRATION_THRESHOLD } = CountdownExpiration;
const HEIGHT = em(2);
const SECONDS_WIDTH = em(2.5);

interface Props {
  /** The time at which the code expires, in milliseconds since 1970. */
  endTime: number;
  width: number;
}

/**
 * The remaining time of a sign-in code, displayed in its last minute. The space is reserved from the
 * start, so that nothing moves when the countdown appears.
 */
export function Countdown({ endTime, width }: Props) {
  const left = useTimeLeft(endTime);
  if (left >= EXPIRATION_THRESHOLD) return <View style={styles.row} />;
  const track = width - SECONDS_WIDTH;
  return (
    <FadeInView style={styles.row}>
      <Figures style={styles.seconds}>{`${Math.floor(left / 1000)}s`}</Figures>
      <View style={[styles.track, { width: track }]}>
        <RevealView width={track} visibleWidth={(track * left) / EXPIRATION_THRESHOLD}>
          <View style={styles.bar} />
        </RevealView>
      </View>
    </FadeInView>
  );
}

const { WHITE_COLOR, WHITE_TRANSLUCENT, PRIMARY_COLOR, PRIMARY_FONT } = getTheme();
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: HEIGHT },
  seconds: {
    width: SECONDS_WIDTH,
    color: WHITE_COLOR,
    fontFamily: PRIMARY_FONT,
    fontSize: Styles.FONT_SIZE,
  },
  track: { height: Styles.BORDER_BIG, overflow: 'hidden', backgroundColor: WHITE_TRANSLUCENT },
  bar: { height: Styles.BORDER_BIG, backgroundColor: PRIMARY_COLOR },
});
