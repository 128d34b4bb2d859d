/*
 * Renders a button that seeks forward by a fixed number of seconds. The plain button only reports
 * the press; the connected one passes it to `nudge` from the player context.
 */
import { SHORT_JUMP_SECONDS } from '../../../platform/player/controls/jumpSeconds';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { css } from '../helpers/css';
import { ForwardIcon } from '../icons/icons';
import { Pressable } from './Pressable';

interface Props {
  className?: string;
  onClick?: () => void;
}

export const Forward = ({ className, onClick }: Props) => (
  <Pressable
    focusKey="PLAYER_CONTROL_FAST_FORWARD"
    className={css('tk-forward', className)}
    label={translateText('Fast forward')}
    onClick={onClick}
  >
    <ForwardIcon />
  </Pressable>
);

export function ConnectedForward(props: Props) {
  const { controls } = usePlayerContext();
  // Props are spread last, so an `onClick` from the caller replaces the nudge.
  return <Forward onClick={() => controls.nudge(SHORT_JUMP_SECONDS)} {...props} />;
}
