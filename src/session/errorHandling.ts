import { $authentication } from './authentication';

const MAX_TIME_STAMPS = 3;
/**
 * If the viewer presses buttons in the error view three times within this period, in milliseconds, the
 * view only displays a button that leads to Home. The other buttons haven't helped.
 */
const HOME_BUTTON_PERIOD_MS = 10_000;
const MIN_INTERVAL_MS = 1000;

/**
 * Limits how often the viewer can press the buttons of the error view. After several presses in a short
 * time, a single button that leads to Home replaces these buttons.
 */
export class ErrorHandlingService {
  errors = 0;
  /**
   * Times of the latest presses, oldest first. They come from `performance.now()`, because the device's
   * clock may be corrected meanwhile.
   */
  timeStamps: number[] = [];

  constructor(private readonly authenticationService: { logout(): Promise<unknown> }) {}

  logError() {
    this.timeStamps = [...this.timeStamps, performance.now()].slice(-MAX_TIME_STAMPS);
  }

  get shouldShowDefaultButton(): boolean {
    return (
      this.timeStamps.length === MAX_TIME_STAMPS && this.getTimeDelta() < HOME_BUTTON_PERIOD_MS
    );
  }

  get shouldBlockButton(): boolean {
    return this.getTimeDelta() < MIN_INTERVAL_MS;
  }

  /**
   * Returns the time in milliseconds since the oldest of the last three presses of a button, or
   * `Infinity` before the first press.
   */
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
