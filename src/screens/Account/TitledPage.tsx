import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScreenTitle } from '../../components/ScreenTitle';
import { $fade } from '../../foundation/theme/colors';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { Gradient } from '../../platform/Gradient';

interface Props extends Pick<ComponentProps<typeof ScreenTitle>, 'title' | 'testID'> {
  /** Stands under the title. */
  subheading?: ReactNode;
  children: ReactNode;
}

/** A list that slides under its title. */
export const TitledPage = ({ subheading, children, ...title }: Props) => (
  <View style={styles.page}>
    <View style={styles.header}>
      <ScreenTitle {...title} />
      {subheading}
      <Gradient to="bottom" colors={shade} style={styles.edge} />
    </View>
    <View style={styles.content}>{children}</View>
  </View>
);

const { BACKGROUND_COLOR } = getTheme();
const shade = [BACKGROUND_COLOR, $fade(BACKGROUND_COLOR, 1)];

const styles = StyleSheet.create({
  page: {
    height: '100%',
    paddingVertical: Styles.GUTTER_BIG,
    // The glow around a card would end at the menu.
    paddingStart: Styles.GUTTER_SMALL,
    backgroundColor: BACKGROUND_COLOR,
  },
  header: {
    zIndex: 1,
    marginTop: -Styles.GUTTER_BIG,
    paddingTop: Styles.GUTTER_BIG,
    backgroundColor: BACKGROUND_COLOR,
  },
  edge: { position: 'absolute', top: '100%', width: '100%', height: Styles.GUTTER },
  content: { flex: 1 },
});
