import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { em } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

interface Props {
  /** Total length, in the same unit as `watchProgress`. */
  duration: number;
  watchProgress: number;
  containerStyle?: StyleProp<ViewStyle>;
  progressBarStyle?: StyleProp<ViewStyle>;
}

/** A progress bar for a video or for the current programme of a channel. */
export function ProgressIndicator(props: Props) {
  const { duration, watchProgress, containerStyle, progressBarStyle } = props;
  const share = duration > 0 ? Math.min(Math.max(watchProgress / duration, 0), 1) : 0;
  const bar = { width: `${share * 100}%`, backgroundColor: getTheme().PRIMARY_COLOR } as const;
  return (
    <View style={[styles.track, containerStyle]}>
      <View style={[styles.bar, bar, progressBarStyle]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: em(0.15) },
  bar: { height: '100%' },
});
