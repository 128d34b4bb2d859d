/*
 * Displays the playback position and the duration as one line of text, built from a pattern with
 * placeholders. The connected variant picks the real or the optimistic position, and renders
 * nothing during breaks and live streams.
 */
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { formatPosition } from '../helpers/formatTime';

/** Placeholders that can be used in `labelPattern`. */
export const TimeVariables = {
  CURRENT_TIME: '%CURRENT_TIME%',
  DELIMITER: '%DELIMITER%',
  DURATION: '%DURATION%',
} as const;
export const DEFAULT_DELIMITER = '/';
/**
 * Results in "%CURRENT_TIME% %DELIMITER% %DURATION%", since the values keep the order in which
 * they are declared above.
 */
export const DEFAULT_TIME_LABEL_PATTERN = Object.values(TimeVariables).join(' ');

interface Props {
  /** Position in the video, in seconds. */
  currentTime: number;
  duration: number;
  delimiter?: string;
  live?: boolean;
  labelPattern?: string;
}

export function Time({
  currentTime,
  duration,
  delimiter = DEFAULT_DELIMITER,
  live = false,
  labelPattern = DEFAULT_TIME_LABEL_PATTERN,
}: Props) {
  if (live) return null;
  // The replacements are functions so that a delimiter such as "$&" is inserted literally. Each
  // placeholder is replaced only at its first occurrence.
  const label = labelPattern
    .replace(TimeVariables.CURRENT_TIME, () => formatPosition(currentTime, duration))
    .replace(TimeVariables.DELIMITER, () => delimiter)
    .replace(TimeVariables.DURATION, () => formatPosition(duration, duration));
  return <div className="tk-time-label">{label}</div>;
}

export function ConnectedTime({
  useOptimisticSeeking,
  ...props
}: Partial<Props> & { useOptimisticSeeking?: boolean }) {
  const { options, state } = usePlayerContext();
  const { contentDuration, contentTime, live, optimisticContentTime, seekable } =
    usePlayerTimeContext();
  if (state.isPlayingBreak || live) return null;
  const isOptimistic = useOptimisticSeeking ?? options.useOptimisticSeeking;
  const time = isOptimistic ? optimisticContentTime : contentTime;
  // Count from the start of the seekable range: with a start of 30 and a time of 45, the label
  // gets 15.
  return <Time currentTime={time - seekable.start} duration={contentDuration} {...props} />;
}
