/*
 * Displays a countdown while a replay is playing, and a message for a while after one has failed.
 * The callback given to `useReplay` translates the replay's state into local state. Two effects
 * start their timers from that state: one counts down each second, the other removes the message.
 */
import { type CSSProperties, useEffect, useState } from 'react';
import type { Player } from '../../engine/core/Player';
import { ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { useReplay } from '../core/useReplay';
import { css } from '../helpers/css';
import { REPLAY_DURATION } from './InstantReplayButton';
import { Modal } from './Modal';

/** Time for which a message about a failed replay is displayed, in milliseconds. */
const MESSAGE_DURATION_MS = 4000;

interface Props {
  player?: Player;
  replayPluginTitle?: string;
  /** Duration of an instant replay, in seconds. Pass the same value to `InstantReplayButton`. */
  replayDuration?: number;
}

/** Displays the seconds until the replay ends, or a message if the replay has failed. */
export function InstantReplayTitle({
  player,
  replayPluginTitle = translateText('REPLAY COUNTDOWN'),
  replayDuration = REPLAY_DURATION,
}: Props) {
  const [isShowing, setIsShowing] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const [count, setCount] = useState(0);
  // The callback reads the constant that this call assigns, so it must not run before `useReplay`
  // has returned.
  const replay = useReplay(player, (state) => {
    const isPlaying = state === ReplayState.PLAYING && replayDuration > 0;
    setIsShowing(isPlaying);
    setHasFailed(replay?.getHasFailed() ?? false);
    // Each replay starts again from the full duration. The count isn't reset at the end, so the
    // last number stays in the hidden element.
    if (isPlaying) setCount(replayDuration);
  });
  useEffect(() => {
    if (!isShowing) return;
    // The update is based on the previous count, so the effect needn't depend on it and the
    // interval isn't restarted each second. The count stops at 0 if playback takes longer than the
    // duration.
    const timer = setInterval(() => setCount((count) => Math.max(0, count - 1)), 1000);
    return () => clearInterval(timer);
  }, [isShowing]);
  useEffect(() => {
    if (!hasFailed) return;
    const timer = setTimeout(() => setHasFailed(false), MESSAGE_DURATION_MS);
    return () => clearTimeout(timer);
  }, [hasFailed]);

  // Checked before the title, so that a failure is displayed even if the title is empty.
  if (hasFailed) return <Modal title="This replay cannot be played" />;
  if (!replay || !replayPluginTitle) return null;
  // Each half of the ring gets half of the time: 30 seconds give `15s`.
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
