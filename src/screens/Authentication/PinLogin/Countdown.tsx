import { StyleSheet, View } from 'react-native';
import { AnimateWidth } from '../../../components/animation/AnimateWidth';
import { useTimeLeft } from '../../../components/useTimeLeft';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { FadeInView } from '../../../platform/FadeInView';
import { Figures } from '../../../platform/Figures';
import { CountdownExpiration } from './CodeSignIn';

/** The last minute of a code. */
export function Countdown({ endTime }: { endTime: number }) {
  const left = useTimeLeft(endTime);
  return (
    <View style={styles.place}>
      {left < CountdownExpiration.EXPIRATION_THRESHOLD && (
        <FadeInView style={styles.row}>
          <Figures style={styles.seconds}>{`${Math.floor(left / 1000)}s`}</Figures>
          <View style={styles.track}>
            <AnimateWidth fromValue={1} toValue={0} duration={left} style={styles.bar} />
          </View>
        </FadeInView>
      )}
    </View>
  );
}

const { WHITE_COLOR, WHITE_TRANSLUCENT, PRIMARY_COLOR, PRIMARY_FONT } = getTheme();
const styles = StyleSheet.create({
  place: { height: em(1.5), justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: Styles.GUTTER },
  seconds: { color: WHITE_COLOR, fontFamily: PRIMARY_FONT, fontSize: Styles.FONT_SIZE },
  track: { flex: 1, height: Styles.BORDER_BIG, backgroundColor: WHITE_TRANSLUCENT },
  bar: { height: '100%', backgroundColor: PRIMARY_COLOR },
});
