import {
  type ReactElement,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ArrowLeft, ArrowRight } from '../../../cardkit/icons';
import { FocusableElement } from '../../../focus/FocusableElement';
import { fixedColors } from '../../../foundation/theme/colors';
import { useIsRTL } from '../../../localisation/context';
import { useKitTheme } from '../../theme';

interface Props {
  /** Each with a key of its own. */
  items: readonly ReactElement[];
  selectedItem?: number;
  onSelect?: (index: number) => void;
  /** Asked when the end of the strip comes near, and when it is back at its start. */
  fetchNext?: () => void;
  fetchAdjacent?: () => void;
}

const NEAR = 20;
const SCROLL_REPORTS = 400;

/** A strip of tabs, which has arrows where it is longer than its place. */
export function Tabs({ items, selectedItem, onSelect, fetchNext, fetchAdjacent }: Props) {
  const { colors } = useKitTheme();
  const isRTL = useIsRTL();
  const strip = useRef<ScrollView>(null);
  const offset = useRef(0);
  const [visible, setVisible] = useState(0);
  const [content, setContent] = useState(0);
  const hasArrows = content > visible;

  /** Distances are measured from where the reading begins. */
  function scrollTo(distance: number, animated = true) {
    strip.current?.scrollTo({ x: isRTL ? -distance : distance, animated });
  }
  const centre = (index: number, animated?: boolean) =>
    scrollTo(((index + 0.5) * content) / items.length - visible / 2, animated);
  const showSelected = useEffectEvent(() => {
    if (selectedItem !== undefined) centre(selectedItem);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: before it is measured, the strip cannot scroll
  useEffect(showSelected, [selectedItem, content, visible]);

  function note(x: number) {
    offset.current = Math.abs(x);
    if (visible + offset.current >= content - NEAR) fetchNext?.();
    if (offset.current === 0) fetchAdjacent?.();
  }
  const arrow = (Icon: typeof ArrowLeft, pages: number): ReactNode =>
    hasArrows && (
      <FocusableElement
        onEnterPress={() => scrollTo(Math.max(0, offset.current + pages * visible))}
      >
        {(focused) => (
          <View style={[styles.arrow, focused && styles.focused]}>
            <Icon width={16} height={16} />
          </View>
        )}
      </FocusableElement>
    );
  return (
    <View style={styles.row}>
      {arrow(isRTL ? ArrowRight : ArrowLeft, -1)}
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={SCROLL_REPORTS}
        onScroll={({ nativeEvent }) => note(nativeEvent.contentOffset.x)}
        onLayout={({ nativeEvent }) => setVisible(nativeEvent.layout.width)}
        onContentSizeChange={setContent}
      >
        {items.map((item, index) => (
          <FocusableElement
            key={item.key}
            onEnterPress={() => onSelect?.(index)}
            // At once: the next key press looks for the tab beside this one where it is seen.
            onFocusChange={(focused) => focused && centre(index, false)}
            style={{
              marginStart: index === 0 ? 0 : 24,
              marginEnd: index === items.length - 1 ? 0 : 24,
              borderBottomWidth: index === selectedItem ? 3 : 0,
              borderBottomColor: colors.primary,
            }}
          >
            {(focused) => <View style={focused && styles.focused}>{item}</View>}
          </FocusableElement>
        ))}
      </ScrollView>
      {arrow(isRTL ? ArrowLeft : ArrowRight, 1)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  arrow: { alignItems: 'center', width: 50, padding: 16 },
  focused: { backgroundColor: fixedColors.WHITE_TRANSLUCENT },
});
