import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { List } from '../../platform/List';
import { gapOf } from '../../uikit/metrics';
import type { LayoutProps } from '../../uikit/PageManager';
import { MissingPage } from './MissingPage';
import { tvKitTheme } from './tvKitTheme';

/**
 * Number of elements that are rendered immediately. Most pages have fewer, and are therefore rendered
 * completely.
 */
const INITIAL_ELEMENT_COUNT = 10;

/** The elements of a page in a column. Those of the main zone "A" are at the top. */
export function ComposedLayout({ zone, getZoneElements }: LayoutProps) {
  const elements = [...zone('A'), ...zone()].filter(Boolean);
  if (elements.length === 0) return <MissingPage />;
  const [first] = [...getZoneElements('A'), ...getZoneElements()];
  return (
    <List
      data={elements}
      keyExtractor={(_, index) => String(index)}
      initialNumToRender={INITIAL_ELEMENT_COUNT}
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
  // Add space at the top, unless the page starts with a hero, whose image reaches the edge of the
  // screen.
  withoutHero: { paddingTop: tvKitTheme.gutter / 2 },
  element: { marginBottom: gapOf(tvKitTheme) / 2 },
});
