import { isPlatformAndroidtv } from '../../platform/detection';
import type { StoreBilling } from '../../platform/storeBilling';

const MAX_RETRIES = 6;
const RETRY_DELAY_MS = 15_000;

/**
 * The connection to the device's billing store. If the first attempt to connect fails, up to six
 * retries follow.
 */
export class StoreConnection {
  isOpen = false;
  private retry: ReturnType<typeof setTimeout> | undefined;
  /**
   * The current attempt to connect, pending or successful. Undefined after a failed attempt and after
   * `close()`.
   */
  private opening: Promise<boolean> | undefined;

  constructor(
    private readonly billing: StoreBilling,
    private readonly onOpen: () => void,
  ) {}

  /**
   * Connects to the billing store. Returns whether this attempt succeeded, without waiting for the
   * retries.
   */
  open(retries = MAX_RETRIES): Promise<boolean> {
    if (this.opening) return this.opening;
    clearTimeout(this.retry);
    const opening = this.connect().then((isOpen) => {
      // Ignore the result if the connection was closed in the meantime.
      if (opening !== this.opening) return false;
      this.isOpen = isOpen;
      if (isOpen) this.onOpen();
      else this.scheduleRetry(retries);
      return isOpen;
    });
    this.opening = opening;
    return opening;
  }

  close() {
    this.opening = undefined;
    this.isOpen = false;
    clearTimeout(this.retry);
    this.billing
      .disconnect()
      .catch((error) => console.warn("The billing store can't be disconnected", error));
  }

  private scheduleRetry(retries: number) {
    this.opening = undefined;
    if (retries > 0) this.retry = setTimeout(() => this.open(retries - 1), RETRY_DELAY_MS);
  }

  private async connect(): Promise<boolean> {
    try {
      await this.billing.connect();
      // Remove failed purchases in the background: the billing store can already be used.
      if (isPlatformAndroidtv) this.billing.flushFailedPurchases().catch(console.warn);
      return true;
    } catch {
      return false;
    }
  }
}
