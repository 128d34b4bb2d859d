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
import { useWayBack } from './useWayBack';
import { WrappedRenderItem } from './WrappedRenderItem';

export interface ListItem {
  id?: number | string;
  videoID?: number | string;
  title?: string;
  /** Of a link to a section. */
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
  /** Asks for the next page; done as soon as the focus comes near the end. */
  fetchNext(): void;
  canPaginate: boolean;
  /** What the focus keys of the items begin with, unless they are given whole. */
  focusKeyItemType: string;
  itemFocusKey?: (item: Item) => string;
  /** Makes the handler of a press on a card. */
  onEnterPress?: (item: Item) => () => void;
  /** The first card takes the focus. */
  forceFocus?: boolean;
  /** The items are rows of their own, one below the other. */
  isVerticalParent?: boolean;
  /** A list of rows slides so that the row with the focus keeps its place. */
  shouldScroll?: boolean;
  /** This is the last row of its page. */
  isLastBucket?: boolean;
  lastFocusGuideHeight?: number;
  isFocusRestorable?: boolean;
  disableZoom?: boolean;
  buildAccessibilityLabel?: (item: Item) => string;
  cardStyle?: StyleProp<ViewStyle>;
  extraData?: unknown;
}

/** How near to the end the next page is asked for. */
const PAGING_DISTANCE = 5;
const ROW_POSITION = 0.3;

const idOf = (item: ListItem) => item.id ?? item.videoID;

/** Passed on when the screen is first in front, and from then on whenever it is wanted. */
function useForcedFocus(isWanted: boolean) {
  const wasPassedOn = useRef(false);
  const isFollowed = useRef(false);
  const isScreenFocused = useIsScreenFocused();
  const isForced = isWanted && (wasPassedOn.current || isScreenFocused);
  useEffect(() => {
    wasPassedOn.current ||= isForced;
    if (!isForced) isFollowed.current = false;
  }, [isForced]);
  return {
    /** Asked when a card is drawn. */
    isFirstForced: () => isForced && !isFollowed.current,
    /** The viewer is in the list: the first card, drawn anew when it comes back, must not call. */
    follow() {
      isFollowed.current = true;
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
  const { isFirstForced, follow } = useForcedFocus(forceFocus);
  const firstCard = useFocusGuideDestinationRef();
  const lastCard = useFocusGuideDestinationRef();

  const timeoutIds = useRef<ReturnType<typeof setTimeout>[]>([]);
  useEffect(() => () => {
    for (const timer of timeoutIds.current.splice(0)) clearTimeout(timer);
  });

  const stopListening = useRef(noop);
  useEffect(() => () => stopListening.current(), []);

  const latest = useLatest({ length: data.length, canPaginate, fetchNext, follow });
  const onItemFocusChange = useCallback(
    (index: number) => (focused: boolean) => {
      stopListening.current();
      if (!focused) return;
      latest.current.follow();
      if (isAndroid && isVerticalParent && shouldScroll) {
        list.current?.scrollToIndex({
          index: Math.floor(index / numColumns),
          viewPosition: ROW_POSITION,
        });
      }
      const askIfNear = () => {
        const { length, canPaginate, fetchNext } = latest.current;
        if (canPaginate && index >= length - PAGING_DISTANCE) fetchNext();
      };
      askIfNear();
      // The page may fail, and from the last card no arrow leads on that would ask for it again.
      if (index < latest.current.length - 1) return;
      let askedAt = performance.now();
      stopListening.current = onRemoteEvent(({ eventKeyAction }) => {
        const now = performance.now();
        if (eventKeyAction !== TVEventActions.DOWN || now - askedAt < RETRY_DELAY_MS) return;
        askedAt = now;
        askIfNear();
      });
    },
    [isVerticalParent, shouldScroll, numColumns, latest],
  );

  const cardKeyOf = (item: Item, index: number) =>
    itemFocusKey?.(item) ?? `${focusKeyItemType}-${idOf(item)}-${index}`;
  useWayBack(data, idOf, cardKeyOf);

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
        focusableRef={guideTo(isLast ? lastCard : index === 0 ? firstCard : undefined)}
        forceFocus={index === 0 && isFirstForced()}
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

/** Only Apple sets have the guides; elsewhere each card would be drawn once more for nothing. */
const guideTo = (card?: ReturnType<typeof useFocusGuideDestinationRef>) =>
  isPlatformTvos ? card?.ref : undefined;

const widthAfter = (cards: number) =>
  Styles.DEVICE_WIDTH -
  (cards * (Styles.CARD_WIDTH + 6 * Styles.GUTTER_SMALL) * SCALE_SIZE + 2 * Styles.GUTTER_SMALL);

/** A row of cards, or a column of rows, in which every item has a focus key that others can know. */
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
