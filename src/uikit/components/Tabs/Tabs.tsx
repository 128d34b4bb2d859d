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
  /** Contents of the tabs. Each element needs a unique `key`. */
  items: readonly ReactElement[];
  selectedItem?: number;
  onSelect?: (index: number) => void;
  /** Called when the viewer has scrolled near the last tab, so that more tabs can be loaded. */
  fetchNext?: () => void;
  /** Called when the viewer has scrolled back to the first tab, so that earlier tabs can be loaded. */
  fetchAdjacent?: () => void;
}

const END_MARGIN = 20;
const SCROLL_EVENT_INTERVAL_MS = 400;

/**
 * A horizontal list of tabs. If it is wider than the available space, it has an arrow button at each
 * end.
 */
export function Tabs({ items, selectedItem, onSelect, fetchNext, fetchAdjacent }: Props) {
  const { colors } = useKitTheme();
  const isRTL = useIsRTL();
  const scrollView = useRef<ScrollView>(null);
  const offset = useRef(0);
  const [visibleWidth, setVisibleWidth] = useState(0);
  const [contentWidth, setContentWidth] = useState(0);
  const hasArrows = contentWidth > visibleWidth;

  /** Scrolls to a position, in pixels from the start of the list. */
  function scrollTo(distance: number, animated = true) {
    scrollView.current?.scrollTo({ x: isRTL ? -distance : distance, animated });
  }
  const scrollToTab = (index: number, animated?: boolean) =>
    scrollTo(((index + 0.5) * contentWidth) / items.length - visibleWidth / 2, animated);
  const scrollToSelected = useEffectEvent(() => {
    if (selectedItem !== undefined) scrollToTab(selectedItem);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: scroll again when a width has been measured
  useEffect(scrollToSelected, [selectedItem, contentWidth, visibleWidth]);

  function handleScroll(x: number) {
    offset.current = Math.abs(x);
    if (visibleWidth + offset.current >= contentWidth - END_MARGIN) fetchNext?.();
    if (offset.current === 0) fetchAdjacent?.();
  }
  const renderArrow = (Icon: typeof ArrowLeft, pages: number): ReactNode =>
    hasArrows && (
      <FocusableElement
        onEnterPress={() => scrollTo(Math.max(0, offset.current + pages * visibleWidth))}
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
      {renderArrow(isRTL ? ArrowRight : ArrowLeft, -1)}
      <ScrollView
        ref={scrollView}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={SCROLL_EVENT_INTERVAL_MS}
        onScroll={({ nativeEvent }) => handleScroll(nativeEvent.contentOffset.x)}
        onLayout={({ nativeEvent }) => setVisibleWidth(nativeEvent.layout.width)}
        onContentSizeChange={setContentWidth}
      >
        {items.map((item, index) => (
          <FocusableElement
            key={item.key}
            onEnterPress={() => onSelect?.(index)}
            // Scroll without an animation: the next press of an arrow key finds the neighbouring tab by
            // its position on the screen.
            onFocusChange={(focused) => focused && scrollToTab(index, false)}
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
      {renderArrow(isRTL ? ArrowLeft : ArrowRight, 1)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  arrow: { alignItems: 'center', width: 50, padding: 16 },
  focused: { backgroundColor: fixedColors.WHITE_TRANSLUCENT },
});
