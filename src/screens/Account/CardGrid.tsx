import { memo, type ReactNode, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingCard } from '../../components/LoadingCard';
import { cardLabelOf } from '../../focus/cardLabel';
import { FlatListWebCompatible } from '../../focus/FlatListWebCompatible';
import { FocusableElement } from '../../focus/FocusableElement';
import { Styles } from '../../foundation/theme/metrics';
import type { Id } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { RowTitle, StickyTitle } from './RowTitle';
import { type GridPosition, listCards, useGridPosition } from './useGridPosition';
import { useStableCardFocus } from './useStableCardFocus';

interface Entry {
  id: Id;
  /** Part of the card's React key: titles of different types can have the same id. */
  type?: string;
  /** Announced by screen readers when the card gets the focus. */
  title?: string;
}

export interface GridRow<Item> {
  videos: Item[];
  /**
   * The heading above the row. It is undefined if the previous heading also applies to this row, and
   * empty if the row begins a group without a heading.
   */
  title?: string;
}

interface CardProps<Item> {
  /**
   * Renders one card. Pass the same function on each render of the grid: a new function renders all
   * cards again.
   */
  renderCard(entry: { item: Item; focused: boolean }): ReactNode;
  onCardPress(item: Item): void;
}

interface Props<Item> extends CardProps<Item> {
  rows: GridRow<Item>[];
  /** Prefixes of the focus keys: `rowKey` for rows, `cardKey` for cards. */
  rowKey: string;
  cardKey: string;
  /** Called when the focus is near the end of the grid, to load the next page if there is one. */
  fetchNext(): void;
  isFetchingNext: boolean;
  /**
   * Stores which card has the focus. If the grid is removed and rendered again, for example after a
   * reload, the focus returns to this card.
   */
  position?: RefObject<GridPosition | undefined>;
}

interface GridCardProps<Item> extends CardProps<Item> {
  item: Item;
  focusKey: string;
  onFocus(id: Id): void;
}

const Card = memo(function Card(props: GridCardProps<Entry>) {
  const { item, focusKey, renderCard, onCardPress, onFocus } = props;
  const { translate } = useTranslate();
  return (
    <FocusableElement
      focusKey={focusKey}
      accessibilityLabel={cardLabelOf(item, translate)}
      onEnterPress={() => onCardPress(item)}
      onFocusChange={(focused) => focused && onFocus(item.id)}
    >
      {(focused) => renderCard({ item, focused })}
    </FocusableElement>
  );
}) as <Item extends Entry>(props: GridCardProps<Item>) => ReactNode;

const INITIAL_ROWS = 3;
const GAP = Styles.GUTTER_BIG;

/** A grid of cards, of which only the rows near the visible part are rendered. */
export function CardGrid<Item extends Entry>(props: Props<Item>) {
  const { rows, rowKey, cardKey, renderCard, onCardPress, fetchNext, isFetchingNext } = props;
  const keyOf = (id: Id, column: number) => `${cardKey}-${id}-${column}`;
  const { restored, ...position } = useGridPosition(rows, keyOf, props.position);
  const { onFocus, onScroll, setStickyTitle } = position;
  useStableCardFocus(
    listCards(rows).map(({ id, column }) => ({ id, focusKey: keyOf(id, column) })),
  );
  return (
    <>
      <FlatListWebCompatible
        data={rows}
        keyExtractor={(_, index) => String(index)}
        initialNumToRender={(restored?.row ?? 0) + INITIAL_ROWS}
        initialOffset={restored?.offset}
        onScroll={onScroll}
        isVerticalParent
        shouldScroll
        focusKeyItemType={rowKey}
        canPaginate
        fetchNext={fetchNext}
        renderItem={({ item: { videos, title }, index }) => (
          <>
            {title && <RowTitle title={title} />}
            <View style={[styles.row, title === '' && index > 0 && styles.withMargin]}>
              {videos.map((item, column) => (
                <Card
                  key={`${item.type}.${item.id}`}
                  item={item}
                  focusKey={keyOf(item.id, column)}
                  renderCard={renderCard}
                  onCardPress={onCardPress}
                  onFocus={onFocus}
                />
              ))}
            </View>
          </>
        )}
        ListFooterComponent={
          isFetchingNext && (
            <View style={styles.row}>
              <LoadingCard gap={GAP} />
            </View>
          )
        }
      />
      <StickyTitle setTitleRef={setStickyTitle} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP, padding: Styles.GUTTER },
  withMargin: { marginTop: Styles.GUTTER_LARGE },
});
