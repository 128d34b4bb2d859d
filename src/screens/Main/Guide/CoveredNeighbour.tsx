import { StyleSheet, View } from 'react-native';
import { getTheme } from '../../../foundation/theme/theme';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { EPGEvent } from './EPGEvent';
import { EPGPanel } from './EPGPanel';
import { EPG_CHANNEL_HEIGHT } from './layout';
import { getCardStart, getCardWidth, getGrownRange, type VisibleTimeRange } from './timeModel';

interface Props {
  /** The programme that has the focus. */
  programme: EpgProgramme;
  /** All programmes that are visible in the row. */
  shown: EpgProgramme[];
  visibleTimeRange: VisibleTimeRange;
}

/**
 * The uncovered part of the programme beside a short one that grows while it has the focus. It repeats the texts of
 * that programme, which would otherwise be cut off.
 */
export function CoveredNeighbour({ programme, shown, visibleTimeRange }: Props) {
  const [start, end] = visibleTimeRange;
  const [from, to] = getGrownRange(programme, visibleTimeRange);
  const cutAt = (edge: number) =>
    shown.find((one) => one !== programme && one.startDate < edge && edge < one.endDate);
  const next = cutAt(to);
  const covered = next ?? cutAt(from);
  if (!covered) return null;
  const { startDate, endDate, live, placeholder } = covered;
  const rest: VisibleTimeRange = next
    ? [new Date(to).toISOString(), end]
    : [start, new Date(from).toISOString()];
  const restStart = getCardStart(next ? to : startDate, visibleTimeRange);
  const place = {
    insetInlineStart: restStart - getCardStart(programme.startDate, visibleTimeRange),
    width: getCardWidth(startDate, endDate, rest),
  };
  return (
    <View style={[styles.rest, place]}>
      {placeholder ? (
        <EPGPanel />
      ) : (
        <EPGEvent {...covered} isLiveContent={live} visibleTimeRange={rest} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  rest: {
    position: 'absolute',
    height: EPG_CHANNEL_HEIGHT,
    backgroundColor: getTheme().BACKGROUND_COLOR,
    // Let the pointer reach the control below.
    pointerEvents: 'none',
  },
});
