import { type TextStyle, View } from 'react-native';
import { Text } from '../platform/Text';
import type { Time } from './guideTime';
import { useEPGProgress } from './useEPGProgress';

interface Props {
  startDate?: Time | null;
  duration?: number | null;
  /** Text at the current position in the bar, such as "Live". */
  label?: string;
  look: Record<'progress' | 'progressBar', TextStyle> & {
    progressLive?: TextStyle;
    progressLiveLeft?: TextStyle;
  };
}

/**
 * The progress bar of a current programme. As time passes, only the bar is rendered again, not the card
 * around it.
 */
export function LiveProgress({ startDate, duration, label, look }: Props) {
  const share = useEPGProgress(startDate, duration);
  const isShort = share < 0.5;
  const liveLabel = label ? (
    <Text numberOfLines={1} style={[look.progressLive, isShort && look.progressLiveLeft]}>
      {label}
    </Text>
  ) : null;
  return (
    <View style={look.progress} testID="live-progress">
      <View style={[look.progressBar, { width: `${100 * share}%` }]}>{!isShort && liveLabel}</View>
      {isShort && liveLabel}
    </View>
  );
}
