/*
 * Copies what a Chromecast handler reports into the state of the controls for as long as the cast
 * state is connected. Changes of the cast state drive it: a connection subscribes to the handler,
 * and a later state other than connecting drops those subscriptions and clears the breaks.
 */
import { Subscription } from 'rxjs';
import { isChromecastHandler } from '../../engine/core/cast/ChromecastHandler';
import { type CastState, CastStates } from '../../engine/core/constants';
import { EventTypes } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import { chromecastBreaksToBreaks } from '../helpers/breaks';
import { NO_BREAK, type UiState } from './state';

/**
 * Updates the state of the controls while a Chromecast receiver plays the video, for example the
 * advertisement breaks. Returns a function that unsubscribes.
 */
export function followCasting(player: Player, { merge }: UiState) {
  // Groups the subscriptions to one handler. It is `undefined` without a receiver, which
  // `handleCastState` uses to tell whether there is anything to undo.
  let receiver: Subscription | undefined;

  function unsubscribeFromReceiver() {
    receiver?.unsubscribe();
    receiver = undefined;
  }

  function subscribeToReceiver() {
    // Drops the subscriptions to an earlier handler first, so a repeated connected state doesn't
    // merge each change twice.
    unsubscribeFromReceiver();
    const handler = player.getHandler();
    if (!isChromecastHandler(handler)) return;
    // Copies the present values right away, so the controls don't wait for the handler's next
    // change.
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

  function handleCastState(castState: CastState) {
    if (castState === CastStates.CONNECTED) subscribeToReceiver();
    else if (castState === CastStates.CONNECTING) {
      // The breaks known so far are cleared before the receiver's own breaks are read on
      // connection.
      merge({ breaks: [], ...NO_BREAK, isBreakSkippable: false });
    } else if (receiver) {
      // Runs only after a receiver was followed. Otherwise, a change between two unconnected
      // states would erase the breaks of the video in the page.
      unsubscribeFromReceiver();
      merge({ breaks: [], ...NO_BREAK });
    }
  }

  const listeners = player.createSubscriptionContext();
  listeners.on(EventTypes.CAST_STATE_CHANGE, (_, { castState }) => handleCastState(castState));
  // The receiver may have been connected before this function was called, in which case no event
  // announces it.
  if (player.getCastState() === CastStates.CONNECTED) subscribeToReceiver();
  return () => {
    listeners.unsubscribe();
    unsubscribeFromReceiver();
  };
}
