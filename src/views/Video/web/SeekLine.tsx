import { lengthOf, timeOfDay } from '../../../platform/player/controls/times';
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
    timeOfDay(player?.getHandler().timeToDate(second)?.getTime(), dateFormat);
  const passed = live ? timeAt(optimisticTime) : lengthOf(optimisticTime);
  const { end } = seekable;
  return (
    <div className="web-seek-line" data-focus-trap="left right">
      <span>{passed}</span>
      <ConnectedSeekBar sliderProps={{ label }} />
      <span>{live ? timeAt(end) : `-${lengthOf(end - optimisticTime)}`}</span>
    </div>
  );
}
