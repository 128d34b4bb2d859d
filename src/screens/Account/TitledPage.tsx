import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListHeader } from '../../components/ListHeader';
import { ScreenTitle } from '../../components/ScreenTitle';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

interface Props extends Pick<ComponentProps<typeof ScreenTitle>, 'title' | 'testID'> {
  /** Stands under the title. */
  subheading?: ReactNode;
  children: ReactNode;
}

/** A list that slides under its title. */
export const TitledPage = ({ subheading, children, ...title }: Props) => (
  <View style={styles.page}>
    <ListHeader>
      <ScreenTitle {...title} />
      {subheading}
    </ListHeader>
    <View style={styles.content}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  page: {
    height: '100%',
    paddingBottom: Styles.GUTTER_BIG,
    // The glow around a card would end at the menu.
    paddingStart: Styles.GUTTER_SMALL,
    backgroundColor: getTheme().BACKGROUND_COLOR,
  },
  content: { flex: 1 },
});
