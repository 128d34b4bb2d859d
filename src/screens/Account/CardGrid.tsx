import { memo, type ReactNode, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingCard } from '../../components/LoadingCard';
import { cardLabelOf } from '../../focus/cardLabel';
import { FlatListWebCompatible } from '../../focus/FlatListWebCompatible';
import { FocusableElement } from '../../focus/FocusableElement';
import { Styles } from '../../foundation/theme/metrics';
import type { Id } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { RowTitle, TitleOutOfSight } from './RowTitle';
import { useFollowedCard } from './useFollowedCard';
import { cardsIn, type GridPlace, useGridPlace } from './useGridPlace';

interface Entry {
  id: Id;
  /** Titles of two types may have one id. */
  type?: string;
  /** Read out when the focus comes. */
  title?: string;
}

export interface GridRow<Item> {
  videos: Item[];
  /** Stands above the row, and names those that follow without one. An empty one ends that. */
  title?: string;
}

interface CardProps<Item> {
  /** One function for as long as the cards look the same: another one draws them all again. */
  renderCard(entry: { item: Item; focused: boolean }): ReactNode;
  onCardPress(item: Item): void;
}

interface Props<Item> extends CardProps<Item> {
  rows: GridRow<Item>[];
  /** What the focus keys of the rows and of the cards begin with. */
  rowKey: string;
  cardKey: string;
  /** Asks for the next page, if there is one. */
  fetchNext(): void;
  isFetchingNext: boolean;
  /** Kept by a screen that takes the grid away while it is covered, so that the viewer comes back there. */
  place?: RefObject<GridPlace | undefined>;
}

interface PlacedCard<Item> extends CardProps<Item> {
  item: Item;
  focusKey: string;
  onFocus(id: Id): void;
}

const Card = memo(function Card(props: PlacedCard<Entry>) {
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
}) as <Item extends Entry>(props: PlacedCard<Item>) => ReactNode;

const ROWS_AT_FIRST = 3;
const GAP = Styles.GUTTER_BIG;

/** Cards in rows below each other. Only the rows that are near are drawn, and a key press redraws two cards. */
export function CardGrid<Item extends Entry>(props: Props<Item>) {
  const { rows, rowKey, cardKey, renderCard, onCardPress, fetchNext, isFetchingNext } = props;
  const keyOf = (id: Id, column: number) => `${cardKey}-${id}-${column}`;
  const { onFocus, showTitle, rowOfReturn = 0 } = useGridPlace(rows, keyOf, props.place);
  useFollowedCard(cardsIn(rows).map(({ id, column }) => ({ id, focusKey: keyOf(id, column) })));
  return (
    <>
      <FlatListWebCompatible
        data={rows}
        keyExtractor={(_, index) => String(index)}
        initialNumToRender={rowOfReturn + ROWS_AT_FIRST}
        isVerticalParent
        shouldScroll
        focusKeyItemType={rowKey}
        canPaginate
        fetchNext={fetchNext}
        renderItem={({ item: { videos, title }, index }) => (
          <>
            {title && <RowTitle title={title} />}
            <View style={[styles.row, title === '' && index > 0 && styles.apart]}>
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
      <TitleOutOfSight show={showTitle} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP, padding: Styles.GUTTER },
  apart: { marginTop: Styles.GUTTER_LARGE },
});
