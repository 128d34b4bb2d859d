import { formatDuration, formatTimeOfDay } from '../../../platform/player/controls/times';
import { ConnectedSeekBar } from '../../../webPlayer/controls/components/SeekBar';
import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import { usePlayerTimeContext } from '../../../webPlayer/controls/context/PlayerTimeContext';

interface Props {
  label?: string;
  /** Pattern for times of day, such as "h:mm a". */
  dateFormat?: string;
}

/**
 * The seek bar, with the current position at its start and the remaining time at its end. For a live
 * stream, displays times of day instead, such as 20:15 and 21:00.
 */
export function SeekLine({ label, dateFormat }: Props) {
  const { player } = usePlayerContext();
  const { live, optimisticTime, seekable } = usePlayerTimeContext();
  const formatPosition = (second: number) =>
    live
      ? formatTimeOfDay(player?.getHandler().timeToDate(second)?.getTime(), dateFormat)
      : formatDuration(second);
  const { start, end } = seekable;
  const tooltipLabel = (value: number) => formatPosition(start + (end - start) * value);
  return (
    <div className="web-seek-line" data-focus-trap="left right">
      <span>{formatPosition(optimisticTime)}</span>
      <ConnectedSeekBar sliderProps={{ label, tooltipLabel }} />
      <span>{live ? formatPosition(end) : `-${formatDuration(end - optimisticTime)}`}</span>
    </div>
  );
}
