import { withoutNulls } from '../foundation/withoutNulls';
import type { AppAction } from '../lib/store/core/actions';

export interface ChannelEvent {
  channel: string;
  /** Live events are sent as records, everything else as JSON text. */
  message: unknown;
}

export type Dispatch = (action: AppAction) => unknown;

/** Turns a message into actions. A screen may lend the channel a listener that knows more. */
export type MessageHandler<Listener = undefined> = (
  event: ChannelEvent,
  dispatch: Dispatch,
  listener?: Listener,
) => void;

export interface Listening<Handler> {
  handler: Handler;
  /** Called when the messages begin to come. Nobody repeats those before. */
  onOpen?: () => void;
}

/** What is subscribed, by the name of the channel. */
export type ChannelMap = Record<string, Listening<MessageHandler<never>>>;

/** The message's fields, none of them certain; nothing when it cannot be read. */
export function readMessage<Message>({
  channel,
  message,
}: ChannelEvent): Partial<Message> | undefined {
  try {
    const record: unknown = typeof message === 'string' ? JSON.parse(message) : message;
    if (typeof record === 'object' && record && !Array.isArray(record)) return withoutNulls(record);
  } catch {
    // The parser's own words quote the message, which may be nobody's business.
  }
  console.error(`>>>WebSocketManager->unreadable message on ${channel}`);
}
