import { StyleSheet, View, type ViewProps } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';

/** Adds a margin after a button in the row of buttons on a page. */
export const ComposedNavigationWrapped = (props: ViewProps) => (
  <View {...props} style={styles.wrapper} />
);

const styles = StyleSheet.create({ wrapper: { marginEnd: Styles.GUTTER_MEDIUM } });
