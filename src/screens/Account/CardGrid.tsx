import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingCard } from '../../components/LoadingCard';
import { Text } from '../../components/Text';
import { FlatListWebCompatible } from '../../focus/FlatListWebCompatible';
import { FocusableElement } from '../../focus/FocusableElement';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { Id } from '../../lib/store/content/model';

interface Entry {
  id: Id;
  /** Read out when the focus comes. */
  title?: string;
}

export interface GridRow<Item> {
  videos: Item[];
  /** Stands above the row. */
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
}

interface PlacedCard<Item> extends CardProps<Item> {
  item: Item;
  focusKey: string;
  isInLastRow: boolean;
}

const Card = memo(function Card(props: PlacedCard<Entry>) {
  const { item, focusKey, isInLastRow, renderCard, onCardPress } = props;
  return (
    <FocusableElement
      focusKey={focusKey}
      accessibilityLabel={item.title}
      onEnterPress={() => onCardPress(item)}
      nextFocusDown={isInLastRow ? 'self' : undefined}
    >
      {(focused) => renderCard({ item, focused })}
    </FocusableElement>
  );
}) as <Item extends Entry>(props: PlacedCard<Item>) => ReactNode;

/** Cards in rows below each other. Only the rows that are near are drawn, and a key press redraws two cards. */
export function CardGrid<Item extends Entry>(props: Props<Item>) {
  const { rows, rowKey, cardKey, renderCard, onCardPress, fetchNext, isFetchingNext } = props;
  return (
    <FlatListWebCompatible
      data={rows}
      keyExtractor={(_, index) => String(index)}
      isVerticalParent
      shouldScroll
      focusKeyItemType={rowKey}
      canPaginate
      fetchNext={fetchNext}
      renderItem={({ item: { videos, title }, index: row }) => (
        <>
          {title && <Text style={styles.title}>{title}</Text>}
          <View style={styles.row}>
            {videos.map((item, index) => (
              <Card
                key={item.id}
                item={item}
                focusKey={`${cardKey}-${item.id}-${index}`}
                isInLastRow={row === rows.length - 1}
                renderCard={renderCard}
                onCardPress={onCardPress}
              />
            ))}
          </View>
        </>
      )}
      ListFooterComponent={
        isFetchingNext && (
          <View style={styles.row}>
            <LoadingCard />
          </View>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  title: {
    marginStart: Styles.GUTTER,
    marginTop: Styles.GUTTER_SMALL,
    color: getTheme().WHITE_COLOR,
    textTransform: getTheme().TEXT_TRANSFORM,
  },
  row: { flexDirection: 'row', gap: Styles.GUTTER_BIG, padding: Styles.GUTTER },
});
