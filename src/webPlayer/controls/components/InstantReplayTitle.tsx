import { type CSSProperties, useEffect, useState } from 'react';
import type { Player } from '../../engine/core/Player';
import { ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { useReplay } from '../core/useReplay';
import { css } from '../helpers/css';
import { REPLAY_DURATION } from './InstantReplayButton';
import { Modal } from './Modal';

/** In milliseconds, for which the viewer can read that there is nothing to see. */
const NOTICE = 4000;

interface Props {
  player?: Player;
  replayPluginTitle?: string;
  /** In seconds. */
  replayDuration?: number;
}

/** Says how long it takes until the live picture comes back, or that there is no replay. */
export function InstantReplayTitle({
  player,
  replayPluginTitle = translateText('REPLAY COUNTDOWN'),
  replayDuration = REPLAY_DURATION,
}: Props) {
  const [isShowing, setIsShowing] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const [count, setCount] = useState(0);
  const replay = useReplay(player, (state) => {
    const isPlaying = state === ReplayState.PLAYING && replayDuration > 0;
    setIsShowing(isPlaying);
    setHasFailed(replay?.getHasFailed() ?? false);
    if (isPlaying) setCount(replayDuration);
  });
  useEffect(() => {
    if (!isShowing) return;
    const timer = setInterval(() => setCount((count) => Math.max(0, count - 1)), 1000);
    return () => clearInterval(timer);
  }, [isShowing]);
  useEffect(() => {
    if (!hasFailed) return;
    const timer = setTimeout(() => setHasFailed(false), NOTICE);
    return () => clearTimeout(timer);
  }, [hasFailed]);

  if (hasFailed) return <Modal title="This replay cannot be played" />;
  if (!replay || !replayPluginTitle) return null;
  const half = `${replayDuration / 2}s`;
  const ring = {
    '--replay-half-one-after': half,
    '--replay-half-after': `transform ${half} linear`,
  } as CSSProperties;
  return (
    <div
      className={css('tk-replay-player-title', {
        'tk-replay-player-title__showing': isShowing,
      })}
    >
      <div className="replay-progress" style={ring}>
        <div className="replay-half replay-half-one" />
        <div className="replay-half replay-half-two" />
        {count}
      </div>
      {replayPluginTitle}
    </div>
  );
}

export const ConnectedInstantReplayTitle = (props: Props) => (
  <InstantReplayTitle player={usePlayerContext().player} {...props} />
);
