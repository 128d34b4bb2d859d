import { type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '../../components/Text';
import { $fade } from '../../foundation/theme/colors';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { Gradient } from '../../platform/Gradient';

export const RowTitle = ({ title }: { title: string }) => (
  <Text level={2} style={styles.title}>
    {title}
  </Text>
);

/**
 * Repeats the heading of a group of rows at the top of the grid while the focus is below the group's
 * first row. The heading itself may be out of view then.
 */
export function StickyTitle({ setTitleRef }: { setTitleRef: Ref<(title: string) => void> }) {
  const [title, setTitle] = useState('');
  useImperativeHandle(setTitleRef, () => setTitle, []);
  if (!title) return null;
  return (
    <Gradient to="bottom" colors={shade} delay="50%" style={styles.top}>
      <RowTitle title={title} />
    </Gradient>
  );
}

const background = getTheme().BACKGROUND_COLOR;
const shade = [background, $fade(background, 1)];

const styles = StyleSheet.create({
  title: {
    marginStart: Styles.GUTTER,
    marginTop: Styles.GUTTER_SMALL,
    color: getTheme().WHITE_COLOR,
    textTransform: getTheme().TEXT_TRANSFORM,
  },
  top: { position: 'absolute', top: 0, width: '100%', height: Styles.GUTTER_LARGER },
});
