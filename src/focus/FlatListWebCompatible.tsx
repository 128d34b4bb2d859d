import { memo, type ReactNode, useCallback, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { rowFocusFrame } from '../foundation/theme/cardLooks';
import { Styles } from '../foundation/theme/metrics';
import { noop } from '../foundation/values';
import { RETRY_DELAY_MS } from '../lib/store/core/paging';
import { useTranslate } from '../localisation/context';
import { isAndroid, isPlatformTvos, isWebBased } from '../platform/detection';
import { List, type ListHandle, type ListProps } from '../platform/List';
import { onRemoteEvent } from '../platform/remote';
import type { NextFocus } from '../platform/Touchable';
import { cardLabelOf } from './cardLabel';
import { FocusContainer } from './FocusContainer';
import { FocusGuide, useFocusGuideDestinationRef } from './FocusGuide';
import { SCALE_SIZE } from './focusKeys';
import { handleScrollToIndexFailed } from './handleScrollToIndexFailed';
import { IsFramed } from './IsFramed';
import { TVEventActions } from './remoteKeys';
import { useIsScreenFocused } from './useIsScreenFocused';
import { useLatest } from './useLatest';
import { useRememberedItem } from './useRememberedItem';
import { WrappedRenderItem } from './WrappedRenderItem';

export interface ListItem {
  id?: number | string;
  videoID?: number | string;
  title?: string;
  /** For an item that links to a section: the name of that section. */
  sectionName?: string;
  type?: string;
}

interface Entry<Item> {
  item: Item;
  index: number;
  focused?: boolean;
}

export interface Props<Item extends ListItem>
  extends Omit<ListProps<Item>, 'renderItem' | 'keyExtractor' | 'ref' | 'onEndReached'>,
    Pick<NextFocus, 'nextFocusUp'> {
  renderItem(entry: Entry<Item>): ReactNode;
  keyExtractor?: (item: Item, index: number) => string;
  /** Loads the next page of items. Called when the focus comes near the end of the list. */
  fetchNext(): void;
  canPaginate: boolean;
  /**
   * Text in the generated focus keys of the items, such as "EVENT_CARD" in "EVENT_CARD-4711-0". Ignored
   * if `itemFocusKey` is set.
   */
  focusKeyItemType: string;
  itemFocusKey?: (item: Item) => string;
  /** Returns the function that is called when the viewer selects this item. */
  onEnterPress?: (item: Item) => () => void;
  /**
   * Whether the first card takes the focus without a key press, once the list is on the current screen.
   * After an item has had the focus, this has no effect until the property changes to true again.
   */
  forceFocus?: boolean;
  /** Whether the items are rows, one below the other, instead of cards. */
  isVerticalParent?: boolean;
  /**
   * Whether a list of rows scrolls with the focus on Android, where such lists don't scroll by default.
   * Other devices ignore this property.
   */
  shouldScroll?: boolean;
  /** Whether this is the last row of the page. The down key then keeps the focus where it is. */
  isLastBucket?: boolean;
  lastFocusGuideHeight?: number;
  isFocusRestorable?: boolean;
  disableZoom?: boolean;
  buildAccessibilityLabel?: (item: Item) => string;
  cardStyle?: StyleProp<ViewStyle>;
  extraData?: unknown;
}

/**
 * Number of items at the end of the list. When one of them gets the focus, the next page of items is
 * requested.
 */
const PAGING_DISTANCE = 5;
const FOCUSED_ROW_POSITION = 0.3;

const idOf = (item: ListItem) => item.id ?? item.videoID;

/**
 * Lets the first card take the focus without a key press, once the screen is the current one. After an
 * item has had the focus, the first card doesn't take it again until `isEnabled` changes to true again.
 */
function useForcedFocus(isEnabled: boolean) {
  const wasForced = useRef(false);
  const isEntered = useRef(false);
  const isScreenFocused = useIsScreenFocused();
  const isForced = isEnabled && (wasForced.current || isScreenFocused);
  useEffect(() => {
    wasForced.current ||= isForced;
    if (!isForced) isEntered.current = false;
  }, [isForced]);
  return {
    shouldFocusFirstCard: () => isForced && !isEntered.current,
    /** Call this when an item gets the focus, so that the first card no longer takes it. */
    markAsEntered() {
      isEntered.current = true;
    },
  };
}

function FocusList<Item extends ListItem>(props: Props<Item>) {
  const { data, renderItem, fetchNext, canPaginate, focusKeyItemType, itemFocusKey } = props;
  const { isVerticalParent = false, shouldScroll = false, numColumns = 1, horizontal } = props;
  const { isLastBucket, lastFocusGuideHeight = 0, forceFocus = false } = props;
  const { ListHeaderComponent, ListFooterComponent } = props;
  const { translate } = useTranslate();
  const list = useRef<ListHandle>(null);
  const { shouldFocusFirstCard, markAsEntered } = useForcedFocus(forceFocus);
  const firstCard = useFocusGuideDestinationRef();
  const lastCard = useFocusGuideDestinationRef();

  const timeoutIds = useRef<ReturnType<typeof setTimeout>[]>([]);
  useEffect(() => () => {
    for (const timer of timeoutIds.current.splice(0)) clearTimeout(timer);
  });

  const unsubscribe = useRef(noop);
  useEffect(() => () => unsubscribe.current(), []);

  const latest = useLatest({ length: data.length, canPaginate, fetchNext, markAsEntered });
  const onItemFocusChange = useCallback(
    (index: number) => (focused: boolean) => {
      unsubscribe.current();
      if (!focused) return;
      latest.current.markAsEntered();
      if (isAndroid && isVerticalParent && shouldScroll) {
        list.current?.scrollToIndex({
          index: Math.floor(index / numColumns),
          viewPosition: FOCUSED_ROW_POSITION,
        });
      }
      const fetchNextIfNear = () => {
        const { length, canPaginate, fetchNext } = latest.current;
        if (canPaginate && index >= length - PAGING_DISTANCE) fetchNext();
      };
      fetchNextIfNear();
      // Continue only for the last item. While it has the focus, key presses request the next page
      // again, in case the first request has failed.
      if (index < latest.current.length - 1) return;
      let requestedAt = performance.now();
      unsubscribe.current = onRemoteEvent(({ eventKeyAction }) => {
        const now = performance.now();
        if (eventKeyAction !== TVEventActions.DOWN || now - requestedAt < RETRY_DELAY_MS) return;
        requestedAt = now;
        fetchNextIfNear();
      });
    },
    [isVerticalParent, shouldScroll, numColumns, latest],
  );

  const cardKeyOf = (item: Item, index: number) =>
    itemFocusKey?.(item) ?? `${focusKeyItemType}-${idOf(item)}-${index}`;
  useRememberedItem(data, idOf, cardKeyOf);

  const renderRow = ({ item, index }: Entry<Item>) => (
    <FocusContainer
      key={idOf(item)}
      focusKey={itemFocusKey?.(item) ?? `row-${focusKeyItemType}-${index}`}
      onFocusChange={onItemFocusChange(index)}
      webStyles={styles.webRow}
    >
      <View>{renderItem({ item, index })}</View>
    </FocusContainer>
  );

  const renderCard = ({ item, index }: Entry<Item>) => {
    const isLast = index === data.length - 1;
    return (
      <WrappedRenderItem
        key={idOf(item)}
        item={item}
        index={index}
        focusKey={cardKeyOf(item, index)}
        accessibilityLabel={props.buildAccessibilityLabel?.(item) ?? cardLabelOf(item, translate)}
        onEnterPress={props.onEnterPress}
        onFocusChange={onItemFocusChange}
        focusableRef={guideRefOf(isLast ? lastCard : index === 0 ? firstCard : undefined)}
        forceFocus={index === 0 && shouldFocusFirstCard()}
        isLastBucket={isLastBucket}
        isLastCard={isLast && !canPaginate}
        nextFocusUp={props.nextFocusUp}
        disableZoom={props.disableZoom}
        isFocusRestorable={props.isFocusRestorable}
        extraData={props.extraData}
        style={[styles.card, props.cardStyle]}
      >
        {(focused) => renderItem({ item, index, focused })}
      </WrappedRenderItem>
    );
  };

  return (
    <IsFramed value={Boolean(horizontal)}>
      <List
        frameStyle={horizontal && styles.frame}
        scrollEnabled={!(isAndroid && isVerticalParent)}
        {...props}
        ref={list}
        keyExtractor={props.keyExtractor ?? ((item, index) => String(idOf(item) ?? index))}
        renderItem={isVerticalParent ? renderRow : renderCard}
        ListHeaderComponent={
          ListHeaderComponent && (
            <FocusGuide destinations={firstCard.destinations}>{ListHeaderComponent}</FocusGuide>
          )
        }
        ListFooterComponent={
          lastCard.destinations.length > 0 ? (
            <FocusGuide
              destinations={lastCard.destinations}
              fill
              widthToFill={widthAfter(data.length)}
            >
              {ListFooterComponent}
            </FocusGuide>
          ) : (
            ListFooterComponent
          )
        }
        onScrollToIndexFailed={handleScrollToIndexFailed({
          ref: list,
          dataLength: data.length,
          timeoutIds: timeoutIds.current,
        })}
        style={[
          styles.list,
          horizontal && isAndroid && styles.horizontal,
          isVerticalParent && styles.vertical,
          props.style,
        ]}
      />
      {isLastBucket && lastFocusGuideHeight > 0 && (
        <FocusGuide
          destinations={[...firstCard.destinations, ...lastCard.destinations].slice(0, 1)}
          style={[styles.below, { height: lastFocusGuideHeight }]}
        />
      )}
    </IsFramed>
  );
}

/**
 * Returns the ref that makes a card the destination of a focus guide. Returns undefined except on Apple
 * TV: other devices need no focus guides, and the ref would cause additional renders.
 */
const guideRefOf = (card?: ReturnType<typeof useFocusGuideDestinationRef>) =>
  isPlatformTvos ? card?.ref : undefined;

const widthAfter = (cards: number) =>
  Styles.DEVICE_WIDTH -
  (cards * (Styles.CARD_WIDTH + 6 * Styles.GUTTER_SMALL) * SCALE_SIZE + 2 * Styles.GUTTER_SMALL);

/**
 * A row or a grid of cards, or a column of rows. Each item has a focus key by which other components
 * can focus it.
 */
export const FlatListWebCompatible = memo(FocusList) as typeof FocusList;

const styles = StyleSheet.create({
  list: { borderWidth: 1, borderColor: 'rgba(0,0,0,0)', overflow: 'visible' },
  frame: rowFocusFrame,
  vertical: { height: '100%' },
  horizontal: { marginEnd: Styles.GUTTER },
  card: { flexDirection: 'row' },
  webRow: isWebBased ? { marginTop: Styles.GUTTER_SMALLER } : {},
  below: { marginStart: Styles.SIDEBAR_EXPANDED },
});
