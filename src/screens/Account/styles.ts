import { StyleSheet } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

/** What the screens of the account have in common. */
export const styles = StyleSheet.create({
  container: {
    height: '100%',
    paddingVertical: Styles.GUTTER_BIG,
    backgroundColor: getTheme().BACKGROUND_COLOR,
  },
  contentContainer: { height: '100%' },
});
