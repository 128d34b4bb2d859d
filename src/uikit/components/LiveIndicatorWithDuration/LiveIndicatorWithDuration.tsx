/*
 * Draws a dot in the error colour with an optional duration text beside it. Without a text,
 * DurationText renders nothing and only the dot remains.
 */
import { StyleSheet, View } from 'react-native';
import { fixedColors } from '../../../foundation/theme/colors';
import { unitOf } from '../../metrics';
import { useKitTheme } from '../../theme';
import { DurationText } from '../DurationText/DurationText';

interface Props {
  /** How long the event has been live, as a translated text. */
  durationText?: string;
  fontSizeMultiplier?: number;
  testID?: string;
}

export function LiveIndicatorWithDuration(props: Props) {
  const { durationText, fontSizeMultiplier, testID } = props;
  const theme = useKitTheme();
  const unit = unitOf(theme);
  // The radius is half the side, which makes the square a circle: a unit of 2 gives 20 by 20 with
  // a radius of 10.
  const dot = { width: 10 * unit, height: 10 * unit, borderRadius: 5 * unit };
  return (
    <View testID={testID} style={styles.row}>
      <View style={[styles.dot, dot]} />
      <DurationText text={durationText} {...{ fontSizeMultiplier, testID }} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  dot: { backgroundColor: fixedColors.ERROR_COLOR },
});
