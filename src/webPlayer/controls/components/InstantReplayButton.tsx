import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { onBackKey } from '../../../platform/remote';
import type { Player } from '../../engine/core/Player';
import { isReplayPlugin, ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { isTizenHandler } from '../../engine/tizen/identity';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { InstantReplayIcon } from '../icons/icons';
import { Button } from './Button';

/** Duration of an instant replay, in seconds. */
export const REPLAY_DURATION = 30;

const inputEvents = ['keydown', 'click', 'contextmenu'] as const;

interface Props {
  player?: Player;
  replayDuration?: number;
  icon?: ReactNode;
}

/**
 * The button that plays the last seconds again. The R key does the same. Any key or click ends the
 * replay.
 */
export function InstantReplayButton({
  player,
  replayDuration = REPLAY_DURATION,
  icon = <InstantReplayIcon />,
}: Props) {
  const replay = player?.findPlugin(isReplayPlugin);
  // Don't offer replays on Tizen televisions, which can play only one video at a time.
  const canReplay = player && replay && replayDuration > 0 && !isTizenHandler(player.getHandler());

  function start() {
    if (player) replay?.startReplay(player.getCurrentTime() - replayDuration, replayDuration);
  }

  const handleInput = useEffectEvent((event: MouseEvent | KeyboardEvent) => {
    const key = event instanceof KeyboardEvent ? event : undefined;
    // Ignore a key that is held: it may be the one that started the replay.
    if (key?.repeat) return;
    const state = replay?.getState();
    if (state === ReplayState.IDLE && key?.key.toLowerCase() === 'r') start();
    if (state !== ReplayState.PLAYING) return;
    // Prevent the usual effect of the key or the click. During a replay, each key and each click only
    // ends the replay.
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
    const listener = (event: MouseEvent | KeyboardEvent) => handleInput(event);
    for (const type of inputEvents) window.addEventListener(type, listener, true);
    return () => {
      for (const type of inputEvents) window.removeEventListener(type, listener, true);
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
