import { isPlatformAndroidtv } from '../../platform/detection';
import type { StoreBilling } from '../../platform/storeBilling';

const RETRIES = 6;
const PAUSE = 15_000;

/** The way to the set's store, tried again for a while where it is not there at once. */
export class StoreConnection {
  isOpen = false;
  private retry: ReturnType<typeof setTimeout> | undefined;
  /** Another one for each opening, so that a late answer does not count for the next. */
  private opening: object | undefined;

  constructor(
    private readonly billing: StoreBilling,
    private readonly onOpen: () => void,
  ) {}

  open() {
    clearTimeout(this.retry);
    this.opening = {};
    return this.connect(this.opening, RETRIES);
  }

  close() {
    this.opening = undefined;
    this.isOpen = false;
    clearTimeout(this.retry);
    this.billing.disconnect().catch((error) => console.warn('The store was not left', error));
  }

  private async connect(opening: object, retriesLeft: number): Promise<void> {
    const hasWorked = await this.attempt();
    if (opening !== this.opening) return;
    if (hasWorked) {
      this.isOpen = true;
      this.onOpen();
    } else if (retriesLeft > 0) {
      this.retry = setTimeout(() => this.connect(opening, retriesLeft - 1), PAUSE);
    }
  }

  private async attempt(): Promise<boolean> {
    try {
      await this.billing.connect();
      // The store sells without that, too.
      if (isPlatformAndroidtv) this.billing.flushFailedPurchases().catch(console.warn);
      return true;
    } catch {
      return false;
    }
  }
}
