import { $tokens } from '../../foundation/tokens';
import { isRefusal } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { accountHere, TOO_MANY_REQUESTS } from '../../lib/store/licence/handOver';
import { PurchaseActions, PurchaseErrorCodes } from '../../lib/store/purchase/actions';
import type { StoreError, StorePurchase } from '../../platform/storeBilling';
import type { Deliveries } from './Deliveries';
import { logError } from './logError';
import { sayNotRestored, sayPending, sayRestored } from './messages';
import type { Order, Orders, Sale } from './Orders';
import type { Plans } from './Plans';
import { PurchaseApi } from './PurchaseApi';

const LAST_PURCHASES = 5;
const { ERROR_IOS_RESTORE_FAILED, ERROR_RESTORE_EMPTY } = PurchaseErrorCodes;
const NOT_PAID_YET = 'The purchase is paid later';

const isOpen = ({ order }: Sale) => order?.state === 'open';

const boughtElsewhere = ({ productId }: StorePurchase): Order => ({
  productId,
  account: accountHere() ?? '',
  placedAt: 0,
  state: 'open',
});

/** Gives viewers what they have paid for, wherever that was and whatever became of it. */
export class Restoration {
  /** By the session of whoever has asked. */
  private readonly running = new Map<number, Promise<void>>();

  constructor(
    private readonly orders: Pick<Orders, 'sales'>,
    private readonly deliveries: Deliveries,
    private readonly plans: Pick<Plans, 'showAnew'>,
  ) {}

  /** Hands over once more what was bought last, and says how that ended. */
  restore(): Promise<void> {
    const { session } = $tokens;
    const end = this.running.get(session) ?? this.run().finally(() => this.running.delete(session));
    this.running.set(session, end);
    return end;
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
      const outcomes = await Promise.all((await this.lastSales()).map(this.handOver));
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

  /**
   * All accounts of a set buy as the same customer of the store: some purchases may be another's. Those
   * that the viewer has paid for and not got yet go before all others.
   */
  private async lastSales(): Promise<Sale[]> {
    const account = accountHere();
    const sales = await this.orders.sales();
    return sales
      .filter(({ order }) => !order || order.account === account)
      .sort((one, other) => Number(isOpen(other)) - Number(isOpen(one)))
      .slice(0, LAST_PURCHASES);
  }

  private readonly handOver = async (sale: Sale) => {
    const { purchase, order = boughtElsewhere(purchase) } = sale;
    if (!purchase.transactionReceipt) return 'pending';
    const isOwn = isOpen(sale);
    const failure = await this.deliveries.deliver(order, purchase, PurchaseApi.sendReceipt);
    if (!failure) return 'taken';
    const isRefused = isRefusal(failure) && failure.status !== TOO_MANY_REQUESTS;
    return isRefused && !isOwn ? 'foreign' : 'failed';
  };
}
