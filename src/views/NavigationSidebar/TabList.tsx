import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import { useLatest } from '../../focus/useLatest';
import { Styles } from '../../foundation/theme/metrics';
import { type Glide, GlideView } from '../../platform/GlideView';
import { FADE, styles } from './styles';

interface Row<Item> {
  item: Item;
  index: number;
  /** To be told when the focus comes to the tab and when it goes. */
  onFocusChange(focused: boolean): void;
}

interface Props<Item> {
  data: readonly Item[];
  renderItem(row: Row<Item>): ReactNode;
}

const { SIDEBAR_TAB_HEIGHT: tabHeight, VERTICAL_SCROLL_VIEW_OFFSET: viewPosition } = Styles;

/**
 * The tabs of a menu, which slide when there are more than fit. All of them are drawn all the time:
 * a key that is held down would outrun a list that draws what is near.
 */
export function TabList<Item>({ data, renderItem }: Props<Item>) {
  const glide = useRef<Glide>(null);
  const frameHeight = useRef(0);
  // A tab keeps the handler that it was first drawn with.
  const latest = useLatest(data);

  function slideTo(item: Item) {
    const [frame, tabs] = [frameHeight.current, latest.current];
    const wanted = FADE + tabs.indexOf(item) * tabHeight - viewPosition * (frame - tabHeight);
    // By whole tabs: half an icon at the top of the closed menu would look like a fault.
    const whole = Math.round(wanted / tabHeight) * tabHeight;
    const last = 2 * FADE + tabs.length * tabHeight - frame;
    glide.current?.to({ y: -Math.max(0, Math.min(whole, last)) });
  }
  return (
    <View
      onLayout={({ nativeEvent }) => {
        frameHeight.current = nativeEvent.layout.height;
      }}
      style={styles.tabList}
    >
      <GlideView glide={glide} style={styles.tabs}>
        {data.map((item, index) =>
          renderItem({ item, index, onFocusChange: (focused) => focused && slideTo(item) }),
        )}
      </GlideView>
    </View>
  );
}
