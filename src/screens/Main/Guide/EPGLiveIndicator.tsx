import { StyleSheet, View } from 'react-native';
import { em } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { EPG_MARGIN_LEFT } from './layout';

interface Props {
  /** Distance of the line from the edge at which the displayed period begins, in pixels. */
  liveIndicatorPosition: number;
}

/**
 * The line at the present time. It is a little higher than a row, so that the lines of all rows join.
 */
export const EPGLiveIndicator = ({ liveIndicatorPosition }: Props) => (
  <View style={[styles.line, { insetInlineStart: EPG_MARGIN_LEFT + liveIndicatorPosition }]} />
);

const styles = StyleSheet.create({
  line: {
    position: 'absolute',
    top: -em(0.25),
    bottom: -em(0.25),
    width: 2,
    borderRadius: 2,
    opacity: 0.7,
    backgroundColor: getTheme().ERROR_COLOR,
  },
});
