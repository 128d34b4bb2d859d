import { $authentication } from './authentication';

const REMEMBERED = 3;
/** So many presses in this time mean that the error view's own buttons do not help. */
const HELPLESS = 10_000;
const TOO_SOON = 1000;

/** Tells the error view when to ignore a press and when to offer the way home. */
export class ErrorHandlingService {
  errors = 0;
  /** Oldest first, by a clock that nobody corrects while it runs. */
  timeStamps: number[] = [];

  constructor(private readonly authenticationService: { logout(): Promise<unknown> }) {}

  logError() {
    this.timeStamps = [...this.timeStamps, performance.now()].slice(-REMEMBERED);
  }

  get shouldShowDefaultButton(): boolean {
    return this.timeStamps.length === REMEMBERED && this.getTimeDelta() < HELPLESS;
  }

  get shouldBlockButton(): boolean {
    return this.getTimeDelta() < TOO_SOON;
  }

  /** Milliseconds since the oldest press, without one forever. */
  getTimeDelta(): number {
    const [oldest = Number.NEGATIVE_INFINITY] = this.timeStamps;
    return performance.now() - oldest;
  }

  reset() {
    this.errors = 0;
    this.timeStamps = [];
  }

  increment() {
    this.errors += 1;
  }

  get count(): number {
    return this.errors;
  }

  async fallback() {
    this.reset();
    await this.authenticationService.logout();
  }
}

export const $error = new ErrorHandlingService($authentication);
