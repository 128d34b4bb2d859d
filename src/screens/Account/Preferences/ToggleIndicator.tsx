import { StyleSheet, View } from 'react-native';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

interface Props {
  isToggled: boolean;
  /**
   * The colour of the switch's knob. In spite of the property's name, the colour doesn't depend on the
   * focus.
   */
  focusColor: string;
}

/** Displays the state of a switch. The control around it handles the presses. */
export const ToggleIndicator = ({ isToggled, focusColor }: Props) => (
  <View style={[styles.track, isToggled && styles.on]}>
    <View style={[styles.knob, { backgroundColor: focusColor }]} />
  </View>
);

const { GREY_COLOR, PRIMARY_COLOR } = getTheme();
const HEIGHT = Styles.BUTTON_HEIGHT / 2;
const KNOB = em(1);

const styles = StyleSheet.create({
  track: {
    alignItems: 'flex-start',
    justifyContent: 'center',
    width: em(2),
    height: HEIGHT,
    paddingHorizontal: (HEIGHT - KNOB) / 2,
    borderRadius: HEIGHT / 2,
    backgroundColor: GREY_COLOR,
  },
  on: { alignItems: 'flex-end', backgroundColor: PRIMARY_COLOR },
  knob: { width: KNOB, height: KNOB, borderRadius: KNOB / 2 },
});
