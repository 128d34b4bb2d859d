import { StyleSheet } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

/** What the screens of the account have in common. */
export const styles = StyleSheet.create({
  container: {
    height: '100%',
    paddingVertical: Styles.GUTTER_BIG,
    // The glow around a card would end at the menu.
    paddingStart: Styles.GUTTER_SMALL,
    backgroundColor: getTheme().BACKGROUND_COLOR,
  },
  contentContainer: { height: '100%' },
});
