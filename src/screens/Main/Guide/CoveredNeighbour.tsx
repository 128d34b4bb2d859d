import { StyleSheet, View } from 'react-native';
import { getTheme } from '../../../foundation/theme/theme';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { isCurrentTimeBetween } from '../../../localisation/dates';
import { EPGPanel } from './EPGPanel';
import { EPG_CHANNEL_HEIGHT } from './layout';
import { getCardStart, getCardWidth, getGrownRange, type VisibleTimeRange } from './timeModel';

interface Props {
  /** Has the focus. */
  programme: EpgProgramme;
  /** Of the same channel. */
  others: EpgProgramme[];
  visibleTimeRange: VisibleTimeRange;
}

/** Lies over what a grown card covers in part, since only a piece of its texts would be seen. */
export function CoveredNeighbour({ programme, others, visibleTimeRange }: Props) {
  const edges = getGrownRange(programme, visibleTimeRange);
  const covered = others.find(
    (other) =>
      other !== programme && edges.some((edge) => other.startDate < edge && edge < other.endDate),
  );
  if (!covered) return null;
  const { startDate, endDate, episode } = covered;
  const startOf = (one: EpgProgramme) => getCardStart(one.startDate, visibleTimeRange);
  const place = {
    insetInlineStart: startOf(covered) - startOf(programme),
    width: getCardWidth(startDate, endDate, visibleTimeRange),
  };
  return (
    <View style={[styles.cover, place]}>
      <EPGPanel isBright={Boolean(episode) && isCurrentTimeBetween(startDate, endDate)} />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    height: EPG_CHANNEL_HEIGHT,
    backgroundColor: getTheme().BACKGROUND_COLOR,
  },
});
