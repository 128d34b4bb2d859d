/*
 * Renders the loading indicator, which is active while the player is waiting or a replay is
 * loading.
 */
import { ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

interface Props {
  waiting?: boolean;
  className?: string;
}

export const Loader = ({ waiting, className }: Props) => (
  <div className={css('tk-loader', className, waiting && 'tk-waiting')} />
);

export function ConnectedLoader(props: Props) {
  const { replayState, waiting } = usePlayerContext().state;
  // A `waiting` prop from the caller overrides both conditions, including the one for replays.
  return <Loader waiting={waiting || replayState === ReplayState.LOADING} {...props} />;
}
