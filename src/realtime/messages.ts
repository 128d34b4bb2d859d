import { withoutNulls } from '../foundation/withoutNulls';
import type { AppAction } from '../lib/store/core/actions';

export interface ChannelEvent {
  channel: string;
  /** An object or JSON text, depending on the PubNub channel. */
  message: unknown;
}

export type Dispatch = (action: AppAction) => unknown;

/**
 * Converts a real-time message into actions for the Redux store. `listener` is set by a screen and
 * returns information about this screen, such as the live channel that is playing.
 */
export type MessageHandler<Listener = undefined> = (
  event: ChannelEvent,
  dispatch: Dispatch,
  listener?: Listener,
) => void;

export interface ChannelOptions<Handler> {
  handler: Handler;
  /**
   * Called each time the PubNub channel has been connected or reconnected. Earlier messages may be
   * lost, so data that depends on them should be loaded again.
   */
  onOpen?: () => void;
}

/** Handlers by the name of their PubNub channel. */
export type ChannelMap = Record<string, ChannelOptions<MessageHandler<never>>>;

/**
 * Returns the fields of a real-time message, any of which may be missing. Returns undefined if the
 * message can't be read.
 */
export function readMessage<Message>({
  channel,
  message,
}: ChannelEvent): Partial<Message> | undefined {
  try {
    const value: unknown = typeof message === 'string' ? JSON.parse(message) : message;
    if (typeof value === 'object' && value && !Array.isArray(value)) return withoutNulls(value);
  } catch {
    // Don't log the parser's error: it quotes the message, which may be confidential.
  }
  console.error(`>>>WebSocketManager->unreadable message on ${channel}`);
}
