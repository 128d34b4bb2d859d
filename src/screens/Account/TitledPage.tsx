import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListHeader } from '../../components/ListHeader';
import { ScreenTitle } from '../../components/ScreenTitle';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

interface Props extends Pick<ComponentProps<typeof ScreenTitle>, 'title' | 'testID'> {
  subheading?: ReactNode;
  children: ReactNode;
}

/** A page with a heading at the top. The content scrolls under the heading. */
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
    // Leave space for the frame of a focused card, which would be cut off at the menu.
    paddingStart: Styles.GUTTER_SMALL,
    backgroundColor: getTheme().BACKGROUND_COLOR,
  },
  content: { flex: 1 },
});
