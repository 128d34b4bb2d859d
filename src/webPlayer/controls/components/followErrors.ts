import type Hls from 'hls.js';
import type { ErrorData } from 'hls.js';
import { fromEvent, Subscription } from 'rxjs';
import { EventTypes } from '../../engine/core/events';
import type { HandlerBase } from '../../engine/core/handlers/HandlerBase';
import { isHlsHandler } from '../../engine/core/handlers/hls/identity';
import type { Player } from '../../engine/core/Player';
import { redactUrls } from '../../engine/core/tools';
import type { DashEngine } from '../../engine/dash/DashEngine';
import { errorDetailsOf } from '../../engine/dash/errors';
import { isDashHandler } from '../../engine/dash/identity';

export interface PlaybackError {
  errorType: string;
  message: string;
  reason?: string;
}

/** Takes an error in the words of its engine, and the message that the player makes of it. */
type Note = (error: PlaybackError, playerMessage: string) => void;

function listenToDash(dash: DashEngine, note: Note) {
  const listeners = dash.when('public_keyError').subscribe(({ error }) => {
    const message = error.message ?? '';
    note({ errorType: 'Dash Public Key Error', message }, message);
  });
  const others = dash.when('error').subscribe((event) => {
    const trouble = errorDetailsOf(event);
    if (!trouble?.message) return;
    const { code, message } = trouble;
    const name = dash.getErrorName(code);
    note({ errorType: 'Dash Error', message: name ? `${name} - ${message}` : message }, message);
  });
  listeners.add(others);
  return listeners;
}

const listenToHls = (hls: Hls, note: Note) =>
  fromEvent(hls, 'hlsError', (_: string, data: ErrorData) => data).subscribe(
    ({ type, details, reason, error }) =>
      note({ errorType: 'HLS Error', message: `${type} - ${details}`, reason }, error.message),
  );

function listenTo(handler: HandlerBase, note: Note) {
  if (isDashHandler(handler)) return listenToDash(handler.dash, note);
  if (isHlsHandler(handler)) return listenToHls(handler.getEngine() as Hls, note);
  return Subscription.EMPTY;
}

/**
 * Tells of all that goes wrong, also of what the engine gets over by itself. Gives the function that
 * ends it.
 */
export function followErrors(player: Player, tell: (error: PlaybackError) => void) {
  const tellSafely = ({ errorType, message, reason }: PlaybackError) =>
    tell({
      errorType,
      message: redactUrls(message),
      ...(reason && { reason: redactUrls(reason) }),
    });
  let engine = Subscription.EMPTY;
  let known = new Set<string>();
  const follow = (handler: HandlerBase) => {
    engine.unsubscribe();
    known = new Set();
    engine = listenTo(handler, (error, playerMessage) => {
      known.add(redactUrls(playerMessage));
      tellSafely(error);
    });
  };
  follow(player.getHandler());

  const events = player.createSubscriptionContext();
  events.on(EventTypes.HANDLER_CREATED, (_, { handler }) => follow(handler));
  events.on(EventTypes.ERROR, (_, { type, message }) => {
    // The player may hear of it before this does.
    queueMicrotask(() => {
      if (!known.has(redactUrls(message))) tellSafely({ errorType: type, message });
    });
  });
  return () => {
    events.unsubscribe();
    engine.unsubscribe();
  };
}
