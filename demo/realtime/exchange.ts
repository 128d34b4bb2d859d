import { SECOND } from '../core/clock';

export interface Message {
  /** Time of the message, in units of 100 nanoseconds. Each message has its own time token. */
  timetoken: bigint;
  subscribeKey: string;
  channel: string;
  publisher: string;
  content: unknown;
}

const MAX_MESSAGES = 1000;

/**
 * Sends realtime messages to the clients that are waiting for them. Keeps the latest messages for
 * clients that reconnect.
 */
export class Exchange {
  private readonly messages: Message[] = [];
  private readonly waiting = new Set<() => void>();
  private latestTimetoken = 0n;

  /**
   * Returns a time token that is later than all previous ones, even if several messages are sent at the
   * same time.
   */
  createTimetoken(now: number): bigint {
    const current = BigInt(Math.floor(now)) * 10_000n;
    this.latestTimetoken = current > this.latestTimetoken ? current : this.latestTimetoken + 1n;
    return this.latestTimetoken;
  }

  publish(message: Message) {
    this.messages.push(message);
    if (this.messages.length > MAX_MESSAGES) this.messages.shift();
    for (const wake of this.waiting) wake();
  }

  messagesAfter(timetoken: bigint, subscribeKey: string, channels: string[]): Message[] {
    return this.messages.filter(
      (message) =>
        message.timetoken > timetoken &&
        message.subscribeKey === subscribeKey &&
        channels.includes(message.channel),
    );
  }

  /**
   * Resolves when a message is published, when the connection is closed, or after 250 ms, so that the
   * caller can look for events that have started.
   */
  waitForMessage(signal: AbortSignal): Promise<void> {
    return new Promise((resolve) => {
      const finish = () => {
        clearTimeout(timeout);
        this.waiting.delete(finish);
        signal.removeEventListener('abort', finish);
        resolve();
      };
      const timeout = setTimeout(finish, SECOND / 4).unref();
      this.waiting.add(finish);
      signal.addEventListener('abort', finish);
    });
  }
}
