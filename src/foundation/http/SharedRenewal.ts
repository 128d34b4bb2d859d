import type { TokenManager } from '../tokens';

/**
 * Time by which the pause between two attempts to renew the session grows with each further failure, in
 * milliseconds.
 */
const PAUSE_STEP_MS = 2000;
const MAX_PAUSE_MS = 10_000;

/**
 * Renews the session once for all requests that need it at the same time. After a failure, requests
 * fail immediately during a pause, which gets longer with each failure. The first request after the
 * pause tries again, and the others fail until the session is renewed. Signing in or changing the
 * profile ends the pause.
 */
export class SharedRenewal<Answer> {
  private running: { session: number; answer: Promise<Answer> } | undefined;
  private lastFailure = { session: 0, failures: 0, pauseEnd: 0 };

  constructor(private readonly tokens: Pick<TokenManager, 'session'>) {}

  get isRunning() {
    return this.running?.session === this.tokens.session;
  }

  get hasFailed() {
    const { session, failures } = this.lastFailure;
    return failures > 0 && session === this.tokens.session;
  }

  async run(renew: () => Promise<Answer>): Promise<Answer> {
    const isPausing = performance.now() < this.lastFailure.pauseEnd;
    if (this.hasFailed && (this.isRunning || isPausing)) {
      throw new Error('The session cannot be renewed yet: the previous attempt failed');
    }
    if (this.running && this.isRunning) return this.running.answer;
    const start = performance.now();
    const running = { session: this.tokens.session, answer: renew() };
    this.running = running;
    try {
      const answer = await running.answer;
      this.lastFailure.failures = 0;
      return answer;
    } catch (error) {
      this.recordFailure(running.session, performance.now() - start);
      throw error;
    } finally {
      if (this.running === running) this.running = undefined;
    }
  }

  private recordFailure(session: number, duration: number) {
    const previousFailures = this.lastFailure.session === session ? this.lastFailure.failures : 0;
    const pause = Math.min(Math.max(previousFailures * PAUSE_STEP_MS, duration), MAX_PAUSE_MS);
    this.lastFailure = {
      session,
      failures: previousFailures + 1,
      pauseEnd: performance.now() + pause,
    };
  }
}
