import { isConnected, onConnectivityChange } from './connectivity';

const MAX_RETRIES = 5;

/**
 * Delay before the first retry of a failed picture, in milliseconds. It doubles with each further
 * retry.
 */
const FIRST_DELAY_MS = 2000;

/**
 * Maximum random delay before failed pictures are requested once the device is online again, in
 * milliseconds. It prevents all devices from sending their requests at the same time.
 */
const RECONNECT_SPREAD_MS = 1000;

/**
 * Requests a picture again after it has failed to load: up to five times while the device is online,
 * and again when the device comes back online.
 */
export class PictureRetries {
  private count = 0;
  private timer?: ReturnType<typeof setTimeout>;
  private readonly unsubscribe = onConnectivityChange((isOnline) => {
    if (!isOnline) return;
    this.count = 0;
    this.schedule(Math.random() * RECONNECT_SPREAD_MS);
  });

  constructor(private readonly load: () => void) {}

  /**
   * Schedules the next retry, unless the device is offline or all retries have been used. Call this
   * after each failure.
   */
  continue() {
    if (isConnected() && this.count < MAX_RETRIES) {
      this.schedule(FIRST_DELAY_MS * 2 ** this.count++);
    }
  }

  stop() {
    clearTimeout(this.timer);
    this.unsubscribe();
  }

  private schedule(delay: number) {
    clearTimeout(this.timer);
    this.timer = setTimeout(this.load, delay);
  }
}
