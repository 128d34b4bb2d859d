import { StyleSheet, View } from 'react-native';
import { getTheme } from '../../../foundation/theme/theme';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { EPGEvent } from './EPGEvent';
import { EPGPanel } from './EPGPanel';
import { EPG_CHANNEL_HEIGHT } from './layout';
import { getCardStart, getCardWidth, getExpandedRange, type VisibleTimeRange } from './timeModel';

interface Props {
  /** The focused programme. */
  programme: EpgProgramme;
  /** All programmes that are visible in the row. */
  visibleProgrammes: EpgProgramme[];
  visibleTimeRange: VisibleTimeRange;
}

/**
 * Repeats the texts of the next or previous programme beside the focused one. The card of a short
 * programme becomes wider while it has the focus, and covers a part of its neighbour.
 */
export function CoveredNeighbour({ programme, visibleProgrammes, visibleTimeRange }: Props) {
  const [start, end] = visibleTimeRange;
  const [from, to] = getExpandedRange(programme, visibleTimeRange);
  const findProgrammeAt = (edge: number) =>
    visibleProgrammes.find(
      (one) => one !== programme && one.startDate < edge && edge < one.endDate,
    );
  const next = findProgrammeAt(to);
  const covered = next ?? findProgrammeAt(from);
  if (!covered) return null;
  const { startDate, endDate, live, placeholder } = covered;
  const rest: VisibleTimeRange = next
    ? [new Date(to).toISOString(), end]
    : [start, new Date(from).toISOString()];
  const restStart = getCardStart(next ? to : startDate, visibleTimeRange);
  const position = {
    insetInlineStart: restStart - getCardStart(programme.startDate, visibleTimeRange),
    width: getCardWidth(startDate, endDate, rest),
  };
  return (
    <View style={[styles.rest, position]}>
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
    // Let the pointer pass through, so that it can focus the programme whose texts are repeated here.
    pointerEvents: 'none',
  },
});
