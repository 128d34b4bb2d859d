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
  /** Returns the function that is called when the viewer selects the card. */
  onEnterPress?: (item: Item) => () => void;
  /** Returns the function that is called when the card gets or loses the focus. */
  onFocusChange?: (index: number) => (focused: boolean) => void;
  focusableRef?: Ref<View>;
  forceFocus?: boolean;
  /** Whether the card is in the last row of the page, where the down key keeps the focus in place. */
  isLastBucket?: boolean;
  isLastCard?: boolean;
  disableZoom?: boolean;
  isFocusRestorable?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Any value. The card is rendered again when it changes. */
  extraData?: unknown;
}

function Card<Item>(props: Props<Item>) {
  const { item, index, style, onEnterPress, onFocusChange, isLastBucket, children } = props;
  const handlePress = useMemo(() => onEnterPress?.(item), [onEnterPress, item]);
  const handleFocusChange = useMemo(() => onFocusChange?.(index), [onFocusChange, index]);
  return (
    <View style={style}>
      <FocusableElement
        focusKey={props.focusKey}
        accessibilityLabel={props.accessibilityLabel}
        onEnterPress={handlePress}
        onFocusChange={handleFocusChange}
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

const renderTriggers = [
  'forceFocus',
  'isLastBucket',
  'isLastCard',
  'nextFocusUp',
  'onFocusChange',
  'extraData',
] as const;

/**
 * A card of a list. A change of `item` alone doesn't render the card again, so a different item needs a
 * different React `key`.
 */
export const WrappedRenderItem = memo(Card, (before, after) =>
  renderTriggers.every((name) => before[name] === after[name]),
) as typeof Card;
