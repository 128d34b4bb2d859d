import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScreenTitle } from '../../../components/ScreenTitle';
import { $fade } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { Gradient } from '../../../platform/Gradient';
import { styles as accountStyles } from '../styles';

interface Props {
  /** Stands under the title. */
  header?: ReactNode;
  children: ReactNode;
}

/** What slides under its title. */
export const WatchlistPage = ({ header, children }: Props) => (
  <View style={accountStyles.container}>
    <View style={styles.header}>
      <ScreenTitle title={BUTTON_LABELS.MY_WATCHLISTS} />
      {header}
      <Gradient to="bottom" colors={shade} style={styles.edge} />
    </View>
    <View style={styles.content}>{children}</View>
  </View>
);

const { BACKGROUND_COLOR } = getTheme();
const shade = [BACKGROUND_COLOR, $fade(BACKGROUND_COLOR, 1)];

const styles = StyleSheet.create({
  header: {
    zIndex: 1,
    marginTop: -Styles.GUTTER_BIG,
    paddingTop: Styles.GUTTER_BIG,
    backgroundColor: BACKGROUND_COLOR,
  },
  edge: { position: 'absolute', top: '100%', width: '100%', height: Styles.GUTTER },
  content: { flex: 1 },
});
