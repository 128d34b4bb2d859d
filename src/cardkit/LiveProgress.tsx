import { type TextStyle, View } from 'react-native';
import { Text } from '../platform/Text';
import type { Time } from './guideTime';
import { useEPGProgress } from './useEPGProgress';

interface Props {
  startDate?: Time | null;
  duration?: number | null;
  /** Stands where the programme is now: within the bar, or after it while that is short. */
  label?: string;
  look: Record<'progress' | 'progressBar', TextStyle> & {
    progressLive?: TextStyle;
    progressLiveLeft?: TextStyle;
  };
}

/** How much of a programme has passed. Only this is drawn again while it runs. */
export function LiveProgress({ startDate, duration, label, look }: Props) {
  const share = useEPGProgress(startDate, duration);
  const isShort = share < 0.5;
  const mark = label ? (
    <Text numberOfLines={1} style={[look.progressLive, isShort && look.progressLiveLeft]}>
      {label}
    </Text>
  ) : null;
  return (
    <View style={look.progress} testID="live-progress">
      <View style={[look.progressBar, { width: `${100 * share}%` }]}>{!isShort && mark}</View>
      {isShort && mark}
    </View>
  );
}
