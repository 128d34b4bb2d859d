import { SECOND } from '../core/clock';

export interface Message {
  /** In ten-thousandths of a millisecond; no two are equal. */
  timetoken: bigint;
  subscribeKey: string;
  channel: string;
  publisher: string;
  content: unknown;
}

const MOST = 1000;

/** Passes messages to those who wait for them, and keeps them for those who were away. */
export class Exchange {
  private readonly kept: Message[] = [];
  private readonly readers = new Set<() => void>();
  private latest = 0n;

  /** A time token that is later than all before it. */
  timetoken(now: number): bigint {
    const given = BigInt(Math.floor(now)) * 10_000n;
    this.latest = given > this.latest ? given : this.latest + 1n;
    return this.latest;
  }

  publish(message: Message) {
    this.kept.push(message);
    if (this.kept.length > MOST) this.kept.shift();
    for (const wake of this.readers) wake();
  }

  after(timetoken: bigint, subscribeKey: string, channels: string[]): Message[] {
    return this.kept.filter(
      (message) =>
        message.timetoken > timetoken &&
        message.subscribeKey === subscribeKey &&
        channels.includes(message.channel),
    );
  }

  /** Settles with the next message, when the reader hangs up, and in any case within a moment. */
  somethingNew(signal: AbortSignal): Promise<void> {
    return new Promise((resolve) => {
      const done = () => {
        clearTimeout(moment);
        this.readers.delete(done);
        signal.removeEventListener('abort', done);
        resolve();
      };
      const moment = setTimeout(done, SECOND / 4).unref();
      this.readers.add(done);
      signal.addEventListener('abort', done);
    });
  }
}
