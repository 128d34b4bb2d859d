import { $tokens } from '../../foundation/tokens';
import { isPermanentRejection } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { getAccountId } from '../../lib/store/licence/getAccountId';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import type { StoreError } from '../../platform/storeBilling';
import type { Deliveries } from './Deliveries';
import { logError } from './failures';
import {
  type Problem,
  Problems,
  pendingProblem,
  showProblem,
  showRestored,
  unclearProblem,
} from './messages';
import type { Order, Orders, Sale } from './Orders';
import type { Plans } from './Plans';
import { PurchaseApi } from './PurchaseApi';

const MAX_PURCHASES = 5;
/**
 * Minimum time before the result of a restoration is displayed, in milliseconds. Otherwise, the second
 * of two quick presses would close the message.
 */
const MIN_DURATION_MS = 1000;

const isPlaced = ({ order }: Sale) => order?.state === 'placed';

/**
 * Returns up to five purchases: first those that were ordered on this device but not delivered yet,
 * then the latest ones.
 */
const selectLatest = (sales: Sale[]) =>
  sales
    .sort((one, other) => Number(isPlaced(other)) - Number(isPlaced(one)))
    .slice(0, MAX_PURCHASES);

/** Restores the viewer's purchases, also those that were made on another device. */
export class Restoration {
  /** The pending restoration of purchases for each session, by the session's number. */
  private readonly pending = new Map<number, Promise<void>>();

  constructor(
    private readonly orders: Pick<Orders, 'listSales' | 'markUnsold'>,
    private readonly deliveries: Deliveries,
    private readonly plans: Pick<Plans, 'reloadContent'>,
  ) {}

  /** Sends the receipts of the latest purchases to the service again, and shows the result. */
  restore(): Promise<void> {
    const { session } = $tokens;
    const restoration =
      this.pending.get(session) ??
      this.restoreAndNotify().finally(() => this.pending.delete(session));
    this.pending.set(session, restoration);
    return restoration;
  }

  private async restoreAndNotify() {
    const { session } = $tokens;
    getStore()?.dispatch(PurchaseActions.fetchRestoreRequest());
    const [problem] = await Promise.all([
      this.restoreLatest(),
      new Promise((resolve) => setTimeout(resolve, MIN_DURATION_MS)),
    ]);
    if (session !== $tokens.session) return;
    if (problem) {
      getStore()?.dispatch(
        PurchaseActions.fetchRestoreFailure(problem.message ?? problem.code ?? ''),
      );
      showProblem(problem);
    } else {
      getStore()?.dispatch(PurchaseActions.fetchRestoreSuccess());
      showRestored();
    }
  }

  /**
   * Sends the receipts of the latest purchases to the service. Returns the problem to show to the
   * viewer, or undefined if plans were restored without problems.
   */
  private async restoreLatest(): Promise<Problem | undefined> {
    const account = getAccountId() ?? '';
    try {
      const sales = await this.orders.listSales();
      const unclear = await this.orders.markUnsold(account);
      // Skip purchases of other accounts: all accounts on a device share one customer of the billing
      // store.
      const isForeign = ({ order }: Sale) => order && order.account !== account;
      const latest = selectLatest(sales.filter((sale) => !isForeign(sale)));
      const outcomes = await Promise.all(latest.map((sale) => this.restoreOne(sale, account)));
      const isAnyRestored = outcomes.includes('restored');
      if (isAnyRestored) await this.plans.reloadContent();
      if (outcomes.includes('failed')) return Problems.NOT_RESTORED;
      if (outcomes.includes('rejected')) return Problems.REJECTED;
      if (isAnyRestored) return undefined;
      const unpaid = latest[outcomes.indexOf('pending')];
      if (unpaid) return pendingProblem(unpaid.purchase.productId);
      // Don't say that there is nothing to restore while the billing store may still list a purchase:
      // the viewer might pay again.
      if (unclear.length > 0) {
        return { ...unclearProblem(unclear), message: Problems.NOTHING_TO_RESTORE.code };
      }
      return sales.some(isForeign) ? Problems.OF_ANOTHER_ACCOUNT : Problems.NOTHING_TO_RESTORE;
    } catch (error) {
      logError('error in restore', error);
      return { ...Problems.NOT_RESTORED, message: (error as StoreError).message };
    }
  }

  private async restoreOne(sale: Sale, account: string) {
    const { purchase } = sale;
    if (!purchase.transactionReceipt) return 'pending';
    const { productId } = purchase;
    const boughtElsewhere: Order = { productId, account, placedAt: 0, state: 'placed' };
    const order = sale.order ?? boughtElsewhere;
    // Whether the viewer ordered the product on this device and never got it. Only then, a permanent
    // rejection is displayed as an error. Any other purchase may belong to another account.
    const isUndelivered = isPlaced(sale) || order.state === 'rejected';
    const failure = await this.deliveries.deliver(order, purchase, PurchaseApi.sendReceipt);
    if (!failure) return 'restored';
    if (!isPermanentRejection(failure)) return 'failed';
    return isUndelivered ? 'rejected' : 'foreign';
  }
}
