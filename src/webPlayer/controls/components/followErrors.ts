/*
 * Collects playback failures from two sources, the streaming engine and the player's own error
 * event, and passes them to one callback in a common shape. The engine subscription follows the
 * current handler and is replaced whenever a new handler is created. Messages the engine has
 * reported are kept in a set, and a player error whose text is in that set is dropped. For a
 * handler that is neither Dash nor HLS, just the player's errors are reported.
 */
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

/**
 * Called when the streaming engine fails. `playerMessage` is the text with which the player reports the
 * same error.
 */
type ReportEngineError = (error: PlaybackError, playerMessage: string) => void;

function subscribeToDash(dash: DashEngine, reportEngineError: ReportEngineError) {
  const listeners = dash.when('public_keyError').subscribe(({ error }) => {
    // A key error without a message is still reported, with an empty text, unlike the general Dash
    // errors below.
    const message = error.message ?? '';
    reportEngineError({ errorType: 'Dash Public Key Error', message }, message);
  });
  const otherListeners = dash.when('error').subscribe((event) => {
    const errorDetails = errorDetailsOf(event);
    // Skipping leaves nothing in the set of reported messages, so a player error for the same
    // failure still gets through.
    if (!errorDetails?.message) return;
    const { code, message } = errorDetails;
    const name = dash.getErrorName(code);
    // With the name "A" and the message "b", the report reads "A - b", but the second argument
    // stays "b", because duplicates are found by the player's text.
    reportEngineError(
      { errorType: 'Dash Error', message: name ? `${name} - ${message}` : message },
      message,
    );
  });
  // Ties both subscriptions together, so that one unsubscribe ends both.
  listeners.add(otherListeners);
  return listeners;
}

const subscribeToHls = (hls: Hls, reportEngineError: ReportEngineError) =>
  fromEvent(hls, 'hlsError', (_: string, data: ErrorData) => data).subscribe(
    ({ type, details, reason, error }) =>
      reportEngineError(
        { errorType: 'HLS Error', message: `${type} - ${details}`, reason },
        error.message,
      ),
  );

function subscribeToEngine(handler: HandlerBase, reportEngineError: ReportEngineError) {
  if (isDashHandler(handler)) return subscribeToDash(handler.dash, reportEngineError);
  if (isHlsHandler(handler)) return subscribeToHls(handler.getEngine() as Hls, reportEngineError);
  return Subscription.EMPTY;
}

/**
 * Reports all playback errors, including those from which the streaming engine recovers. Shortens the
 * URLs in the messages, because they may contain access tokens. Returns a function that unsubscribes.
 */
export function followErrors(player: Player, report: (error: PlaybackError) => void) {
  const reportRedacted = ({ errorType, message, reason }: PlaybackError) =>
    report({
      errorType,
      message: redactUrls(message),
      ...(reason && { reason: redactUrls(reason) }),
    });
  let engine = Subscription.EMPTY;
  let reportedMessages = new Set<string>();
  const subscribe = (handler: HandlerBase) => {
    // Drop the old engine first and start with an empty set. A message from the previous handler
    // would otherwise suppress the same message from the new one.
    engine.unsubscribe();
    reportedMessages = new Set();
    engine = subscribeToEngine(handler, (error, playerMessage) => {
      // Both sides of the comparison are shortened in the same way, so the set holds no full URLs
      // and the texts still match.
      reportedMessages.add(redactUrls(playerMessage));
      reportRedacted(error);
    });
  };
  subscribe(player.getHandler());

  const events = player.createSubscriptionContext();
  events.on(EventTypes.HANDLER_CREATED, (_, { handler }) => subscribe(handler));
  events.on(EventTypes.ERROR, (_, { type, message }) => {
    // Let the streaming engine report the error first, so that the same error isn't reported twice.
    queueMicrotask(() => {
      if (!reportedMessages.has(redactUrls(message))) reportRedacted({ errorType: type, message });
    });
  });
  return () => {
    events.unsubscribe();
    engine.unsubscribe();
  };
}
