import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { List } from '../../../platform/List';
import { GAP, type Place } from './layout';

interface Props<Item> {
  data: Item[];
  keyOf(item: Item): string;
  cardSize: ViewStyle;
  place: Place;
  renderCard(item: Item, index: number): ReactNode;
}

/** Cards beside each other: plans, or what they are paid with. */
export const CardStrip = <Item,>({ data, keyOf, cardSize, place, renderCard }: Props<Item>) => (
  <List
    horizontal
    data={data}
    keyExtractor={keyOf}
    renderItem={({ item, index }) => (
      <View style={[cardSize, index < data.length - 1 && styles.beforeOthers]}>
        {renderCard(item, index)}
      </View>
    )}
    style={styles.list}
    contentContainerStyle={[styles.strip, place.row]}
  />
);

const styles = StyleSheet.create({
  list: { overflow: 'hidden' },
  // The glow around a card lies outside of it.
  strip: { paddingVertical: Styles.GUTTER },
  beforeOthers: { marginEnd: GAP },
});
