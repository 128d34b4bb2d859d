import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { $fade } from '../foundation/theme/colors';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { Gradient } from '../platform/Gradient';

/** The fixed area above a list. The list scrolls behind this area and fades out at its lower edge. */
export const ListHeader = ({ children }: { children: ReactNode }) => (
  <View style={styles.header}>
    {children}
    <Gradient to="bottom" colors={fadeColors} style={styles.edge} />
  </View>
);

const { BACKGROUND_COLOR } = getTheme();
const fadeColors = [BACKGROUND_COLOR, $fade(BACKGROUND_COLOR, 1)];

const styles = StyleSheet.create({
  header: { zIndex: 1, paddingTop: Styles.GUTTER_BIG, backgroundColor: BACKGROUND_COLOR },
  edge: { position: 'absolute', top: '100%', width: '100%', height: Styles.GUTTER },
});
