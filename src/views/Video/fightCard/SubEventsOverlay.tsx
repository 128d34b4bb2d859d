/*
 * Stacks a title and the list of bouts in a column as high as the screen.
 */
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import type { SubEvent } from '../../../lib/store/content/model';
import { PanelTitle } from '../menus/PanelTitle';
import { EventList } from './EventList';

/** The panel with the fight card of an event. */
export function SubEventsOverlay({ subEvents }: { subEvents: readonly SubEvent[] }) {
  return (
    <View style={styles.panel}>
      <PanelTitle label="fightCardsTab" />
      <EventList data={subEvents} shouldStealFocus closesOnBack outerStyle={styles.list} />
    </View>
  );
}

/**
 * The list takes the height that the title leaves. The panel has no padding at the bottom, so the
 * list reaches the edge of the screen.
 */
const styles = StyleSheet.create({
  panel: { height: Styles.DEVICE_HEIGHT, padding: Styles.GUTTER_BIGGER, paddingBottom: 0 },
  list: { flex: 1, paddingTop: 0 },
});
