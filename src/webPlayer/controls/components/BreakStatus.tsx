/*
 * Turns the progress of an advertisement break into a line of text by filling the placeholders of
 * a pattern. The connected variant takes the progress from the time context and builds the pattern
 * from translated words, while the plain one falls back to English. Outside a break, the connected
 * variant renders nothing.
 */
import type { BreakStatus as Status } from '../../engine/core/plugins/advertising/breaks';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { translateText } from '../core/texts';
import { formatTime } from '../helpers/formatTime';

/** Placeholders that can be used in `labelPattern`. */
export const BreakStatusVariables = {
  COUNT: '%COUNT%',
  INDEX: '%INDEX%',
  DURATION: '%DURATION%',
  TIME: '%TIME%',
  REMAINING: '%REMAINING%',
} as const;

const { COUNT, INDEX, DURATION, TIME, REMAINING } = BreakStatusVariables;

const createPattern = (ad: string, of: string) => `${ad} ${INDEX} ${of} ${COUNT} · ${REMAINING}`;
export const DEFAULT_LABEL_PATTERN = createPattern('Ad', 'of');

interface Props extends Omit<Status, 'whenSkippable'> {
  labelPattern?: string;
}

/** Displays how far an advertisement break has progressed, such as "Ad 2 of 3 · 0:17". */
export function BreakStatus({
  breakClipCount,
  breakClipIndex,
  currentBreakClipDuration,
  currentBreakClipTime,
  labelPattern = DEFAULT_LABEL_PATTERN,
}: Props) {
  // The time may run past the duration; the remaining time then stays at 0 instead of becoming
  // negative.
  const remaining = Math.max(0, currentBreakClipDuration - currentBreakClipTime);
  // The index counts from 0, so index 1 of 3 clips gives "2 of 3", and second 13 of 30 leaves 17
  // seconds. Each call replaces only the first occurrence, so a pattern can use each placeholder
  // once.
  const label = labelPattern
    .replace(COUNT, `${breakClipCount}`)
    .replace(INDEX, `${breakClipIndex + 1}`)
    .replace(DURATION, formatTime(currentBreakClipDuration))
    .replace(TIME, formatTime(currentBreakClipTime))
    .replace(REMAINING, formatTime(remaining));
  return <div className="tk-break-status">{label}</div>;
}

export function ConnectedBreakStatus(props: Partial<Props>) {
  const { breakStatus } = usePlayerTimeContext();
  if (!breakStatus) return null;
  // `whenSkippable` is taken out because `BreakStatus` doesn't accept it.
  const { whenSkippable, ...status } = breakStatus;
  return (
    <BreakStatus
      labelPattern={createPattern(translateText('Ad'), translateText('of'))}
      {...status}
      {...props}
    />
  );
}
