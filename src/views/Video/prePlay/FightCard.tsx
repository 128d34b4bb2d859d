import { StyleSheet } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { SessionVideo } from '../../../lib/store/video/model';
import { Gradient } from '../../../platform/Gradient';
import { EventList } from '../fightCard/EventList';

interface Props extends Pick<SessionVideo, 'subEvents'> {
  shouldStealFocus?: boolean;
}

/** The picture passes into the ground here. */
const EDGE = Styles.GUTTER_LARGE;

/** Who fights whom, on a ground on which that can be read. */
export function FightCard({ subEvents, shouldStealFocus }: Props) {
  if (!subEvents?.length) return null;
  const ground = getTheme().OVERLAY_BACKGROUND_COLOR;
  return (
    <Gradient to="end" colors={['transparent', `${ground} ${EDGE}px`]} style={styles.ground}>
      <EventList data={subEvents} shouldStealFocus={shouldStealFocus} />
    </Gradient>
  );
}

const styles = StyleSheet.create({
  ground: { marginStart: 'auto', paddingStart: EDGE, paddingEnd: Styles.GUTTER_BIG },
});
