import type { TokenKeeper } from '../tokens';

/**
 * Milliseconds by which the service is left alone for longer with each failure after the first; for as
 * long as it has kept somebody waiting in any case.
 */
const STEP = 2000;
const LONGEST_PAUSE = 10_000;

/**
 * Renews the session once for all who need it. While the service is in trouble, one of them finds out
 * when that is over, ever more rarely, and the others do not wait. A new session begins afresh.
 */
export class SharedRenewal<Answer> {
  private running: { session: number; answer: Promise<Answer> } | undefined;
  private trouble = { session: 0, failures: 0, pauseEnd: 0 };

  constructor(private readonly tokens: Pick<TokenKeeper, 'session'>) {}

  get isRunning() {
    return this.running?.session === this.tokens.session;
  }

  get isInTrouble() {
    const { session, failures } = this.trouble;
    return failures > 0 && session === this.tokens.session;
  }

  async run(renew: () => Promise<Answer>): Promise<Answer> {
    const isPausing = performance.now() < this.trouble.pauseEnd;
    if (this.isInTrouble && (this.isRunning || isPausing)) {
      throw new Error('The session cannot be renewed just now');
    }
    if (this.running && this.isRunning) return this.running.answer;
    const start = performance.now();
    const running = { session: this.tokens.session, answer: renew() };
    this.running = running;
    try {
      const answer = await running.answer;
      this.trouble.failures = 0;
      return answer;
    } catch (error) {
      this.noteFailure(running.session, performance.now() - start);
      throw error;
    } finally {
      if (this.running === running) this.running = undefined;
    }
  }

  private noteFailure(session: number, wait: number) {
    const before = this.trouble.session === session ? this.trouble.failures : 0;
    const pause = Math.min(Math.max(before * STEP, wait), LONGEST_PAUSE);
    this.trouble = { session, failures: before + 1, pauseEnd: performance.now() + pause };
  }
}
