/*
 * Gives the replay plugin an element to draw in, and keeps CSS classes in step with the replay.
 * One effect ties the plugin to this element for as long as the player stays the same, and the
 * other follows `replayState`.
 */
import { useLayoutEffect, useRef } from 'react';
import { EventTypes } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import { isReplayPlugin, ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { usePlayerContext } from '../context/PlayerContext';

interface Props {
  player?: Player;
  replayState?: ReplayState;
}

const PLAYING = 'tk-replay-playing';

/** The element in which the replay plugin displays the video of an instant replay. */
export function ReplayPlayer({ player, replayState }: Props) {
  const container = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const replay = player?.findPlugin(isReplayPlugin);
    if (!player || !replay || !container.current) return;
    replay.setRootElement(container.current);
    const markLiveVideo = (live?: Element) => live?.classList.add('tk-replay-parent');
    markLiveVideo(player.getHandlerElement());
    const listeners = player.createSubscriptionContext();
    // A new handler element doesn't have the class yet, so it must be marked again.
    listeners.on(EventTypes.HANDLER_ELEMENT_CREATED, (_, { handler }) =>
      markLiveVideo(handler.getElement()),
    );
    // Also runs when `player` changes, so a replay never outlives its container.
    return () => {
      listeners.unsubscribe();
      replay.cancelReplay();
      player.getRootElement().classList.remove(PLAYING);
    };
  }, [player]);

  useLayoutEffect(() => {
    // Loading leaves the class as it is. Any other state sets it or removes it, and a missing
    // state removes it.
    if (!player || replayState === ReplayState.LOADING) return;
    for (const element of [player.getRootElement(), container.current]) {
      element?.classList.toggle(PLAYING, replayState === ReplayState.PLAYING);
    }
  }, [player, replayState]);

  return <div ref={container} className="tk-replay-player" />;
}

export function ConnectedReplayPlayer(props: Props) {
  const { player, state } = usePlayerContext();
  return <ReplayPlayer player={player} replayState={state.replayState} {...props} />;
}
