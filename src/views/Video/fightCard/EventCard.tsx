/*
 * Renders one bout of the fight card: its title, a thin line and, depending on `isOpen`, either
 * the two fighters or the comparison of their statistics. The card holds no state; its parent
 * decides whether it is open. Because the component is memoised on its two props, a card whose
 * bout and `isOpen` are unchanged is not rendered again when another card opens, even if the list
 * wraps them in new items.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { $fade } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { SubEvent } from '../../../lib/store/content/model';
import { Gradient } from '../../../platform/Gradient';
import { participantOf } from './bouts';
import { FighterStats } from './FighterStats';
import { Participant } from './Participant';

interface Props {
  subEvent: SubEvent;
  isOpen: boolean;
}

function Separator() {
  const { PRIMARY_COLOR } = getTheme();
  return (
    <Gradient to="end" colors={['transparent', PRIMARY_COLOR, 'transparent']} style={styles.line} />
  );
}

/** The card of a bout with its two fighters. An open card compares their statistics. */
export const EventCard = memo(function EventCard({ subEvent, isOpen }: Props) {
  return (
    <View style={styles.card}>
      <Text numberOfLines={1} style={styles.title}>
        {subEvent.title}
      </Text>
      <Separator />
      {isOpen ? (
        <FighterStats subEvent={subEvent} />
      ) : (
        <View style={styles.participants}>
          <Participant corner="red" participant={participantOf(subEvent, 'red')} />
          <Participant corner="blue" participant={participantOf(subEvent, 'blue')} />
        </View>
      )}
    </View>
  );
});

/**
 * These values are read once, when the module is evaluated, and stay fixed in the style sheet.
 * `Separator` reads its colour at each render instead.
 */
const { TERTIARY_COLOR, WHITE_COLOR, TEXT_TRANSFORM, SECONDARY_FONT_BOLD } = getTheme();
const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderRadius: Styles.BORDER_RADIUS_BIG,
    backgroundColor: $fade(TERTIARY_COLOR, 0.2),
  },
  title: {
    padding: Styles.GUTTER_SMALL,
    color: WHITE_COLOR,
    fontFamily: SECONDARY_FONT_BOLD,
    textAlign: 'center',
    textTransform: TEXT_TRANSFORM,
  },
  line: { height: 1 },
  participants: { flexDirection: 'row', padding: Styles.GUTTER_SMALL },
});
