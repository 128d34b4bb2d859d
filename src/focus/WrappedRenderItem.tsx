import { memo, type ReactNode, type Ref, useMemo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { NextFocus } from '../platform/Touchable';
import { FocusableElement } from './FocusableElement';

interface Props<Item> extends Pick<NextFocus, 'nextFocusUp'> {
  item: Item;
  index: number;
  children: (focused: boolean) => ReactNode;
  focusKey?: string;
  accessibilityLabel?: string;
  /** Makes the handler of a press. */
  onEnterPress?: (item: Item) => () => void;
  /** Makes the handler that is told when the focus comes and goes. */
  onFocusChange?: (index: number) => (focused: boolean) => void;
  focusableRef?: Ref<View>;
  forceFocus?: boolean;
  /** In the last row of its page, from which no arrow leads down. */
  isLastBucket?: boolean;
  isLastCard?: boolean;
  disableZoom?: boolean;
  isFocusRestorable?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** A change draws the card again. */
  extraData?: unknown;
}

function Card<Item>(props: Props<Item>) {
  const { item, index, style, onEnterPress, onFocusChange, isLastBucket, children } = props;
  const press = useMemo(() => onEnterPress?.(item), [onEnterPress, item]);
  const follow = useMemo(() => onFocusChange?.(index), [onFocusChange, index]);
  return (
    <View style={style}>
      <FocusableElement
        focusKey={props.focusKey}
        accessibilityLabel={props.accessibilityLabel}
        onEnterPress={press}
        onFocusChange={follow}
        focusableRef={props.focusableRef}
        forceFocus={props.forceFocus}
        nextFocusUp={props.nextFocusUp}
        nextFocusDown={isLastBucket ? 'self' : undefined}
        disableZoom={props.disableZoom}
        isFocusRestorable={props.isFocusRestorable}
        disabled={props.disabled}
      >
        {children}
      </FocusableElement>
    </View>
  );
}

const drawnFor = [
  'forceFocus',
  'isLastBucket',
  'isLastCard',
  'nextFocusUp',
  'onFocusChange',
  'extraData',
] as const;

/** A card of a list. Another item is another card: a new one under the same key changes nothing. */
export const WrappedRenderItem = memo(Card, (before, after) =>
  drawnFor.every((name) => before[name] === after[name]),
) as typeof Card;
