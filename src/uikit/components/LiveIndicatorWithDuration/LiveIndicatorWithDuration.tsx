import { StyleSheet, View } from 'react-native';
import { fixedColors } from '../../../foundation/theme/colors';
import { Text } from '../../../platform/Text';
import { unitOf } from '../../metrics';
import { useKitTheme } from '../../theme';

interface Props {
  /** For how long it has been live. */
  durationText?: string;
  fontSizeMultiplier?: number;
  testID?: string;
}

export function LiveIndicatorWithDuration(props: Props) {
  const { durationText, fontSizeMultiplier = 1, testID } = props;
  const theme = useKitTheme();
  const unit = unitOf(theme);
  const dot = { width: 10 * unit, height: 10 * unit, borderRadius: 5 * unit };
  const text = {
    marginStart: 12 * unit,
    color: fixedColors.WHITE_COLOR,
    fontFamily: theme.fonts.secondaryName,
    fontSize: fontSizeMultiplier * theme.paragraphFontSize,
  };
  return (
    <View testID={testID} style={styles.row}>
      <View style={[styles.dot, dot]} />
      {durationText && (
        <Text testID={testID && `${testID}_duration`} style={text}>
          {durationText}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  dot: { backgroundColor: fixedColors.ERROR_COLOR },
});
