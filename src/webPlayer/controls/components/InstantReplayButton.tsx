import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { onBackKey } from '../../../platform/remote';
import type { Player } from '../../engine/core/Player';
import { isReplayPlugin, ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { isTizenHandler } from '../../engine/tizen/identity';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { InstantReplayIcon } from '../icons/icons';
import { Button } from './Button';

/** In seconds. */
export const REPLAY_DURATION = 30;

const presses = ['keydown', 'click', 'contextmenu'] as const;

interface Props {
  player?: Player;
  replayDuration?: number;
  icon?: ReactNode;
}

/** Shows the last seconds again. */
export function InstantReplayButton({
  player,
  replayDuration = REPLAY_DURATION,
  icon = <InstantReplayIcon />,
}: Props) {
  const replay = player?.findPlugin(isReplayPlugin);
  // Such a set has one picture alone.
  const canReplay = player && replay && replayDuration > 0 && !isTizenHandler(player.getHandler());

  function start() {
    if (player) replay?.startReplay(player.getCurrentTime() - replayDuration, replayDuration);
  }

  const follow = useEffectEvent((event: MouseEvent | KeyboardEvent) => {
    const key = event instanceof KeyboardEvent ? event : undefined;
    // The one that started the replay may still be held.
    if (key?.repeat) return;
    const state = replay?.getState();
    if (state === ReplayState.IDLE && key?.key.toLowerCase() === 'r') start();
    if (state !== ReplayState.PLAYING) return;
    // Whatever is pressed leads back to the live picture, and does nothing else.
    event.preventDefault();
    event.stopPropagation();
    replay?.cancelReplay();
  });
  const stopLoading = useEffectEvent(() => {
    const isLoading = replay?.getState() === ReplayState.LOADING;
    if (isLoading) replay?.cancelReplay();
    return isLoading;
  });
  useEffect(() => onBackKey(() => stopLoading()), []);
  useEffect(() => {
    if (!canReplay) return;
    const listener = (event: MouseEvent | KeyboardEvent) => follow(event);
    for (const type of presses) window.addEventListener(type, listener, true);
    return () => {
      for (const type of presses) window.removeEventListener(type, listener, true);
    };
  }, [canReplay]);

  if (!canReplay) return null;
  return (
    <Button className="tk-instant-replay" label={translateText('Replay')} onClick={start}>
      {icon}
    </Button>
  );
}

export const ConnectedInstantReplayButton = (props: Props) => (
  <InstantReplayButton player={usePlayerContext().player} {...props} />
);
