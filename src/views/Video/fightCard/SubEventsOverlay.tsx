import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import type { SubEvent } from '../../../lib/store/content/model';
import { useTranslate } from '../../../localisation/context';
import { EventList } from './EventList';

/** The fight card of an event as a panel shows it. */
export function SubEventsOverlay({ subEvents }: { subEvents: readonly SubEvent[] }) {
  const { translate } = useTranslate();
  return (
    <View style={styles.panel}>
      <Text heading>{translate('fightCardsTab')}</Text>
      <EventList data={subEvents} shouldStealFocus closesOnBack outerStyle={styles.list} />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { height: Styles.DEVICE_HEIGHT, padding: Styles.GUTTER_BIGGER, paddingBottom: 0 },
  list: { flex: 1, paddingTop: 0 },
});
