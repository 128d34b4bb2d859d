import { $tokens } from '../../foundation/tokens';
import { isRefusal } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { PurchaseActions, PurchaseErrorCodes } from '../../lib/store/purchase/actions';
import type { StoreBilling, StoreError, StorePurchase } from '../../platform/storeBilling';
import type { Deliveries } from './Deliveries';
import { logError } from './logError';
import { sayNotRestored, sayPending, sayRestored } from './messages';
import { type Buyer, openPurchases } from './openPurchases';
import type { Plans } from './Plans';
import { accountHere, PurchaseApi, TOO_MANY_REQUESTS } from './PurchaseApi';

const LAST_PURCHASES = 5;
const { ERROR_IOS_RESTORE_FAILED, ERROR_RESTORE_EMPTY } = PurchaseErrorCodes;
const NOT_PAID_YET = 'The purchase is paid later';

interface Restorable {
  purchase: StorePurchase;
  buyer: Buyer;
  /** Bought here by this very account. */
  isOwn: boolean;
}

/** Gives viewers what they have paid for, wherever that was and whatever became of it. */
export class Restoration {
  private running: Promise<void> | undefined;

  constructor(
    private readonly billing: Pick<StoreBilling, 'listAvailablePurchases'>,
    private readonly deliveries: Deliveries,
    private readonly plans: Pick<Plans, 'showAnew'>,
  ) {}

  /** Hands over once more what was bought last, and says how that ended. */
  restore(): Promise<void> {
    this.running ??= this.run().finally(() => {
      this.running = undefined;
    });
    return this.running;
  }

  private async run() {
    const { session } = $tokens;
    getStore()?.dispatch(PurchaseActions.fetchRestoreRequest());
    const problem = await this.handOverAll();
    if (session !== $tokens.session) return;
    if (problem) {
      getStore()?.dispatch(PurchaseActions.fetchRestoreFailure(problem));
      // Whoever read that there is nothing would buy it again.
      if (problem === NOT_PAID_YET) sayPending();
      else sayNotRestored(problem === ERROR_RESTORE_EMPTY);
    } else {
      getStore()?.dispatch(PurchaseActions.fetchRestoreSuccess());
      sayRestored();
    }
  }

  /** Gives what stood in the way, if anything did. */
  private async handOverAll(): Promise<string | undefined> {
    try {
      const outcomes = await Promise.all((await this.lastPurchases()).map(this.handOver));
      const isAnyTaken = outcomes.includes('taken');
      if (isAnyTaken) await this.plans.showAnew();
      if (outcomes.includes('failed')) return ERROR_IOS_RESTORE_FAILED;
      if (isAnyTaken) return undefined;
      return outcomes.includes('pending') ? NOT_PAID_YET : ERROR_RESTORE_EMPTY;
    } catch (error) {
      logError('error in restore', error);
      return (error as StoreError).message ?? ERROR_IOS_RESTORE_FAILED;
    }
  }

  /** All accounts of a set buy as the same customer of the store: some purchases may be another's. */
  private async lastPurchases(): Promise<Restorable[]> {
    const account = accountHere();
    const purchases = await this.billing.listAvailablePurchases();
    const bought = await Promise.all(
      purchases.map(async (purchase) => {
        const open = await openPurchases.get(purchase.transactionId);
        return { purchase, buyer: open ?? { account }, isOwn: open !== undefined };
      }),
    );
    return bought
      .filter(({ buyer }) => buyer.account === account)
      .sort((a, b) => Number(b.purchase.transactionDate) - Number(a.purchase.transactionDate))
      .slice(0, LAST_PURCHASES);
  }

  private readonly handOver = async ({ purchase, buyer, isOwn }: Restorable) => {
    if (!purchase.transactionReceipt) return 'pending';
    const failure = await this.deliveries.deliver(purchase, buyer, PurchaseApi.sendReceipt);
    if (!failure) return 'taken';
    const isRefused = isRefusal(failure) && failure.status !== TOO_MANY_REQUESTS;
    return isRefused && !isOwn ? 'foreign' : 'failed';
  };
}
