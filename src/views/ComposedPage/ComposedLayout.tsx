import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { List } from '../../platform/List';
import { gapOf } from '../../uikit/metrics';
import type { LayoutProps } from '../../uikit/PageManager';
import { MissingPage } from './MissingPage';
import { tvKitTheme } from './tvKitTheme';

/** More than a page has: it is drawn whole, also when it comes with fewer at first. */
const ELEMENTS = 10;

/** The elements of a described page, one below the other: first those of its main zone. */
export function ComposedLayout({ zone, getZoneElements }: LayoutProps) {
  const elements = [...zone('A'), ...zone()].filter(Boolean);
  if (elements.length === 0) return <MissingPage />;
  const [first] = [...getZoneElements('A'), ...getZoneElements()];
  return (
    <List
      data={elements}
      keyExtractor={(_, index) => String(index)}
      initialNumToRender={ELEMENTS}
      renderItem={({ item, index }) => (
        <View key={index} style={styles.element}>
          {item}
        </View>
      )}
      style={styles.page}
      contentContainerStyle={[styles.strip, first?.$type !== 'hero' && styles.withoutHero]}
    />
  );
}

const styles = StyleSheet.create({
  page: { height: Styles.DEVICE_HEIGHT },
  strip: { paddingHorizontal: tvKitTheme.gutter },
  // The picture of a hero fills the page up to its edge.
  withoutHero: { paddingTop: tvKitTheme.gutter / 2 },
  element: { marginBottom: gapOf(tvKitTheme) / 2 },
});
