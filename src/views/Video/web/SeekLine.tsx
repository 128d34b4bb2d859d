import { formatDuration, formatTimeOfDay } from '../../../platform/player/controls/times';
import { ConnectedSeekBar } from '../../../webPlayer/controls/components/SeekBar';
import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import { usePlayerTimeContext } from '../../../webPlayer/controls/context/PlayerTimeContext';

interface Props {
  label?: string;
  /** How times of the day are written. */
  dateFormat?: string;
}

/** The seek bar between how far the video has come and what is left of it. */
export function SeekLine({ label, dateFormat }: Props) {
  const { player } = usePlayerContext();
  const { live, optimisticTime, seekable } = usePlayerTimeContext();
  const timeAt = (second: number) =>
    live
      ? formatTimeOfDay(player?.getHandler().timeToDate(second)?.getTime(), dateFormat)
      : formatDuration(second);
  const { start, end } = seekable;
  const tooltipLabel = (value: number) => timeAt(start + (end - start) * value);
  return (
    <div className="web-seek-line" data-focus-trap="left right">
      <span>{timeAt(optimisticTime)}</span>
      <ConnectedSeekBar sliderProps={{ label, tooltipLabel }} />
      <span>{live ? timeAt(end) : `-${formatDuration(end - optimisticTime)}`}</span>
    </div>
  );
}
