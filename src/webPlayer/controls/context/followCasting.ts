import { Subscription } from 'rxjs';
import { isChromecastHandler } from '../../engine/core/cast/ChromecastHandler';
import { type CastState, CastStates } from '../../engine/core/constants';
import { EventTypes } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import { chromecastBreaksToBreaks } from '../helpers/breaks';
import { NO_BREAK, type UiState } from './state';

/**
 * While a receiver plays, it knows the breaks and what the viewer may do in them. Gives the function
 * that ends the listening.
 */
export function followCasting(player: Player, { merge }: UiState) {
  let receiver: Subscription | undefined;

  function leaveReceiver() {
    receiver?.unsubscribe();
    receiver = undefined;
  }

  function followReceiver() {
    leaveReceiver();
    const handler = player.getHandler();
    if (!isChromecastHandler(handler)) return;
    merge({
      breaks: chromecastBreaksToBreaks(handler.getBreaks()),
      isPlayingBreak: handler.getIsPlayingBreak(),
    });
    receiver = new Subscription();
    receiver.add(
      handler.onBreaksChange.subscribe(({ breaks }) =>
        merge({ breaks: chromecastBreaksToBreaks(breaks) }),
      ),
    );
    receiver.add(handler.onPlaying.subscribe(() => merge({ isPlaying: true, isPaused: false })));
    receiver.add(
      handler.onIsPlayingBreakChange.subscribe(({ isPlayingBreak }) => merge({ isPlayingBreak })),
    );
    receiver.add(
      handler.onIsPlayingClickableBreakChange.subscribe(
        ({ isPlayingClickableBreak = false, clickThroughUrl }) =>
          merge({ isPlayingClickableBreak, clickThroughUrl }),
      ),
    );
    receiver.add(
      handler.onIsSkippableStateChange.subscribe(({ isAdSkippable }) =>
        merge({ isBreakSkippable: isAdSkippable }),
      ),
    );
  }

  function follow(castState: CastState) {
    if (castState === CastStates.CONNECTED) followReceiver();
    else if (castState === CastStates.CONNECTING) {
      merge({ breaks: [], ...NO_BREAK, isBreakSkippable: false });
    } else if (receiver) {
      leaveReceiver();
      merge({ breaks: [], ...NO_BREAK });
    }
  }

  const listeners = player.createSubscriptionContext();
  listeners.on(EventTypes.CAST_STATE_CHANGE, (_, { castState }) => follow(castState));
  if (player.getCastState() === CastStates.CONNECTED) followReceiver();
  return () => {
    listeners.unsubscribe();
    leaveReceiver();
  };
}
