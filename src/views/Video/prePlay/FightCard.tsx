import { StyleSheet, View } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { SessionVideo } from '../../../lib/store/video/model';
import { EventList } from '../fightCard/EventList';

interface Props extends Pick<SessionVideo, 'subEvents'> {
  shouldStealFocus?: boolean;
}

/** Who fights whom, on a ground on which that can be read. */
export const FightCard = ({ subEvents, shouldStealFocus }: Props) =>
  subEvents?.length ? (
    <View style={[styles.ground, { backgroundColor: getTheme().BLACK_TRANSLUCENT }]}>
      <EventList data={subEvents} shouldStealFocus={shouldStealFocus} />
    </View>
  ) : null;

const styles = StyleSheet.create({
  ground: { marginStart: 'auto', paddingHorizontal: Styles.GUTTER_BIG },
});
