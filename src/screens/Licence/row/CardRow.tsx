import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { List } from '../../../platform/List';
import { GAP, type RowLayout } from './layout';

interface Props<Item> {
  data: Item[];
  keyOf(item: Item): string;
  cardSize: ViewStyle;
  layout: RowLayout;
  renderCard(item: Item, index: number): ReactNode;
}

/** A horizontal list of cards: plans, or the viewer's credit cards. */
export const CardRow = <Item,>({ data, keyOf, cardSize, layout, renderCard }: Props<Item>) => (
  <List
    horizontal
    data={data}
    keyExtractor={keyOf}
    renderItem={({ item, index }) => (
      <View style={[cardSize, index < data.length - 1 && styles.withGap]}>
        {renderCard(item, index)}
      </View>
    )}
    style={styles.list}
    contentContainerStyle={[styles.strip, layout.row]}
  />
);

const styles = StyleSheet.create({
  list: { overflow: 'hidden' },
  // Leave space for the frame of the focused card, which the list would cut off.
  strip: { paddingVertical: Styles.GUTTER },
  withGap: { marginEnd: GAP },
});
