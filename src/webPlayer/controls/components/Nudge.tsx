/*
 * Renders a button that seeks by a signed number of seconds, whose sign also selects the icon and
 * the label. The connected variant adds the seek function and hides the button while `canNudge` is
 * false.
 */
import type { ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { translateText } from '../core/texts';
import { NudgeBackwardIcon, NudgeForwardIcon } from '../icons/icons';
import { Pressable } from './Pressable';

interface Props {
  /** Number of seconds by which a press seeks. Negative numbers seek backwards. */
  time?: number;
  nudge?: (seconds: number) => void;
  iconNudgeForward?: ReactNode;
  iconNudgeBackward?: ReactNode;
}

export function Nudge({
  time,
  nudge,
  iconNudgeForward = <NudgeForwardIcon />,
  iconNudgeBackward = <NudgeBackwardIcon />,
}: Props) {
  // A `time` of 0 has no direction, so it is treated like a missing one.
  if (!time) return null;
  const isForward = time > 0;
  return (
    <Pressable
      aria-label={translateText(isForward ? 'Fast forward' : 'Rewind')}
      onClick={() => nudge?.(time)}
    >
      {isForward ? iconNudgeForward : iconNudgeBackward}
    </Pressable>
  );
}

/**
 * Unlike in the other connected buttons, the action can't be replaced: `nudge` is left out of the
 * props, and only the listed ones are passed on.
 */
export function ConnectedNudge({
  time,
  iconNudgeForward,
  iconNudgeBackward,
}: Omit<Props, 'nudge'>) {
  const { controls } = usePlayerContext();
  if (!usePlayerTimeContext().canNudge) return null;
  return <Nudge nudge={controls.nudge} {...{ time, iconNudgeForward, iconNudgeBackward }} />;
}
