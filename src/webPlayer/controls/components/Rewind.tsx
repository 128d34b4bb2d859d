/*
 * Renders the rewind button, whose connected variant jumps back by a fixed number of seconds.
 */
import { SHORT_JUMP_SECONDS } from '../../../platform/player/controls/jumpSeconds';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { css } from '../helpers/css';
import { RewindIcon } from '../icons/icons';
import { Pressable } from './Pressable';

interface Props {
  className?: string;
  onClick?: () => void;
}

export const Rewind = ({ className, onClick }: Props) => (
  <Pressable
    focusKey="PLAYER_CONTROL_REWIND"
    className={css('tk-rewind', className)}
    label={translateText('Rewind')}
    onClick={onClick}
  >
    <RewindIcon />
  </Pressable>
);

export function ConnectedRewind(props: Props) {
  const { controls } = usePlayerContext();
  // `nudge` takes a signed distance, so the minus sign makes the jump go backwards. A given
  // `onClick` replaces this jump altogether.
  return <Rewind onClick={() => controls.nudge(-SHORT_JUMP_SECONDS)} {...props} />;
}
