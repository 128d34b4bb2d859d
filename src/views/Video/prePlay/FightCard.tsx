import { StyleSheet } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { SessionVideo } from '../../../lib/store/video/model';
import { Gradient } from '../../../platform/Gradient';
import { EventList } from '../fightCard/EventList';

interface Props extends Pick<SessionVideo, 'subEvents'> {
  shouldStealFocus?: boolean;
}

/** Width over which the background of the fight card fades in, in pixels. */
const FADE_WIDTH = Styles.GUTTER_LARGE;

/** The fight card of an event, on a background that makes it readable over the image. */
export function FightCard({ subEvents, shouldStealFocus }: Props) {
  if (!subEvents?.length) return null;
  const background = getTheme().OVERLAY_BACKGROUND_COLOR;
  return (
    <Gradient
      to="end"
      colors={['transparent', `${background} ${FADE_WIDTH}px`]}
      style={styles.background}
    >
      <EventList data={subEvents} shouldStealFocus={shouldStealFocus} />
    </Gradient>
  );
}

const styles = StyleSheet.create({
  background: { marginStart: 'auto', paddingStart: FADE_WIDTH, paddingEnd: Styles.GUTTER_BIG },
});
