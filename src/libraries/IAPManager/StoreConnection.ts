import { isPlatformAndroidtv } from '../../platform/detection';
import type { StoreBilling } from '../../platform/storeBilling';

const RETRIES = 6;
const PAUSE = 15_000;

/** The way to the set's store, tried again for a while where it is not there at once. */
export class StoreConnection {
  isOpen = false;
  private retry: ReturnType<typeof setTimeout> | undefined;
  /** The one that is made or holds. */
  private opening: Promise<boolean> | undefined;

  constructor(
    private readonly billing: StoreBilling,
    private readonly onOpen: () => void,
  ) {}

  /** Gives whether the store is there. Whoever asks need not wait for the next attempt. */
  open(retries = RETRIES): Promise<boolean> {
    if (this.opening) return this.opening;
    clearTimeout(this.retry);
    const opening = this.connect().then((isOpen) => {
      // It was closed meanwhile.
      if (opening !== this.opening) return false;
      this.isOpen = isOpen;
      if (isOpen) this.onOpen();
      else this.tryLater(retries);
      return isOpen;
    });
    this.opening = opening;
    return opening;
  }

  close() {
    this.opening = undefined;
    this.isOpen = false;
    clearTimeout(this.retry);
    this.billing.disconnect().catch((error) => console.warn('The store was not left', error));
  }

  private tryLater(retries: number) {
    this.opening = undefined;
    if (retries > 0) this.retry = setTimeout(() => this.open(retries - 1), PAUSE);
  }

  private async connect(): Promise<boolean> {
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
