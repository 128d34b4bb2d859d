/*
 * Draws a horizontal track, filled from its start in the theme's primary colour, with an optional
 * duration text after it. The track takes the width that the text leaves free.
 */
import { StyleSheet, View } from 'react-native';
import { gapOf, unitOf } from '../../metrics';
import { useKitTheme, Viewport } from '../../theme';
import { DurationText } from '../DurationText/DurationText';

interface Props {
  /** Progress in percent. Values above 100 look like 100. */
  progress: number;
  durationText?: string;
  fontSizeMultiplier?: number;
  testID?: string;
}

export function ProgressBar(props: Props) {
  const { progress, durationText, fontSizeMultiplier, testID } = props;
  const theme = useKitTheme();
  const unit = unitOf(theme);
  // A fixed width from the theme is still capped at the width of the parent.
  const row = {
    width: theme.progressBarWidth ?? '100%',
    maxWidth: '100%',
    marginVertical: theme.viewport === Viewport.TV ? gapOf(theme) : 0,
  } as const;
  // The percentage is relative to the track, which hides what overflows: 25 fills a quarter, and
  // 150 is cut off at the end.
  const fill = { width: `${progress}%`, backgroundColor: theme.colors.primary } as const;
  return (
    <View testID={testID} style={[styles.row, row]}>
      <View testID={testID && `${testID}_bar_empty`} style={[styles.track, { height: 8 * unit }]}>
        <View testID={testID && `${testID}_bar_fill`} style={[styles.fill, fill]} />
      </View>
      <DurationText text={durationText} {...{ fontSizeMultiplier, testID }} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  track: { flex: 1, overflow: 'hidden', borderRadius: 5, backgroundColor: '#757575' },
  fill: { height: '100%' },
});
