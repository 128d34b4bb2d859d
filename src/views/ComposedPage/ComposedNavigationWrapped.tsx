import { StyleSheet, View, type ViewProps } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';

/** Keeps the buttons of a described page apart. */
export const ComposedNavigationWrapped = (props: ViewProps) => (
  <View {...props} style={styles.wrapper} />
);

const styles = StyleSheet.create({ wrapper: { marginEnd: Styles.GUTTER_MEDIUM } });
