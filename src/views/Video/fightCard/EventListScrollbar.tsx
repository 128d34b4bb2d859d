import { type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';

interface Props {
  totalItems: number;
  /**
   * Receives a function that moves the indicator to an entry. The index isn't a prop, because the whole
   * list would then be rendered again whenever the focus moves.
   */
  ref: Ref<(index: number) => void>;
}

/** A scrollbar whose indicator marks the focused entry. */
export function EventListScrollbar({ totalItems, ref }: Props) {
  const [currentIndex, setCurrentIndex] = useState(0);
  useImperativeHandle(ref, () => setCurrentIndex, []);
  const indicatorStyle = {
    height: `${100 / totalItems}%`,
    transform: [{ translateY: `${100 * currentIndex}%` }],
  } as const;
  return (
    <View style={styles.track}>
      <View style={[styles.indicator, indicatorStyle]} />
    </View>
  );
}

const { WHITE_TRANSLUCENT, TEXT_COLOR } = getTheme();
const WIDTH = Styles.GUTTER_SMALLER;
const styles = StyleSheet.create({
  track: {
    width: WIDTH,
    marginVertical: Styles.GUTTER_SMALL,
    borderRadius: WIDTH / 2,
    backgroundColor: WHITE_TRANSLUCENT,
  },
  indicator: {
    borderRadius: WIDTH / 2,
    backgroundColor: TEXT_COLOR,
    transitionProperty: 'transform',
    transitionDuration: '300ms',
  } as ViewStyle,
});
