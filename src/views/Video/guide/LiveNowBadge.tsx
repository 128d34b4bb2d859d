/*
 * Compares the clock with the times of a programme whenever `everySecond` notifies, so that the
 * badge appears and disappears without new props.
 */
import { useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { everySecond } from '../../../components/everySecond';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import type { SidebarProgramme } from './sidebarProgramme';

const SECOND = 1000;

/** The "live now" badge of a programme in the guide. Hidden while the programme isn't on air. */
export function LiveNowBadge({ programme }: { programme: SidebarProgramme }) {
  // Without a duration, the badge stays hidden: no time is both at or after the start and before
  // it.
  const { startTime, duration = 0 } = programme;
  const { translate } = useTranslate();
  // The snapshot is a boolean, so React renders again only when it flips, not on each tick. The
  // start is in milliseconds but the duration in seconds: a start of 20,000 and a duration of 30
  // give a badge from 20,000 up to 49,999, hidden again at 50,000.
  const isOnAir = useSyncExternalStore(everySecond, () => {
    const passed = Date.now() - startTime;
    return passed >= 0 && passed < duration * SECOND;
  });
  if (!isOnAir) return null;
  return (
    <View style={[styles.badge, { backgroundColor: getTheme().ERROR_COLOR }]}>
      <Text style={styles.text}>{translate(BUTTON_LABELS.LIVE_NOW).toUpperCase()}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    paddingHorizontal: Styles.PADDING_SMALLER,
    borderRadius: Styles.BORDER_RADIUS,
  },
  text: { color: getTheme().WHITE_COLOR, fontSize: Styles.FONT_SIZE_SMALLER },
});
