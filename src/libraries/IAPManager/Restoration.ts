import { $tokens } from '../../foundation/tokens';
import { isPermanentRejection } from '../../lib/store/core/failures';
import { getStore } from '../../lib/store/core/holder';
import { accountHere } from '../../lib/store/licence/accountHere';
import { PurchaseActions } from '../../lib/store/purchase/actions';
import type { StoreError } from '../../platform/storeBilling';
import type { Deliveries } from './Deliveries';
import { logError } from './failures';
import { type Problem, pendingFor, Reasons, sayRestored, sayWhy } from './messages';
import type { Order, Orders, Sale } from './Orders';
import type { Plans } from './Plans';
import { PurchaseApi } from './PurchaseApi';

const LAST_PURCHASES = 5;
/** The second of two quick presses would close a message at once. */
const LEAST_TIME = 1000;

const isPlaced = ({ order }: Sale) => order?.state === 'placed';

/** What the viewer has paid for and not got yet goes before all others. */
const latestOf = (sales: Sale[]) =>
  sales
    .sort((one, other) => Number(isPlaced(other)) - Number(isPlaced(one)))
    .slice(0, LAST_PURCHASES);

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
    const [problem] = await Promise.all([
      this.restoreAll(),
      new Promise((resolve) => setTimeout(resolve, LEAST_TIME)),
    ]);
    if (session !== $tokens.session) return;
    if (problem) {
      getStore()?.dispatch(
        PurchaseActions.fetchRestoreFailure(problem.message ?? problem.code ?? ''),
      );
      sayWhy(problem);
    } else {
      getStore()?.dispatch(PurchaseActions.fetchRestoreSuccess());
      sayRestored();
    }
  }

  /** Gives what stood in the way, if anything did. */
  private async restoreAll(): Promise<Problem | undefined> {
    const account = accountHere() ?? '';
    try {
      const sales = await this.orders.sales();
      // All accounts of a set buy as the same customer of the store.
      const isOfAnother = ({ order }: Sale) => order && order.account !== account;
      const last = latestOf(sales.filter((sale) => !isOfAnother(sale)));
      const outcomes = await Promise.all(last.map((sale) => this.restoreOne(sale, account)));
      const isAnyTaken = outcomes.includes('taken');
      if (isAnyTaken) await this.plans.showAnew();
      if (outcomes.includes('failed')) return Reasons.NOT_RESTORED;
      if (outcomes.includes('refused')) return Reasons.REFUSED;
      if (isAnyTaken) return undefined;
      const unpaid = last[outcomes.indexOf('pending')];
      if (unpaid) return pendingFor(unpaid.purchase.productId);
      return sales.some(isOfAnother) ? Reasons.OF_ANOTHER_ACCOUNT : Reasons.NOTHING_TO_RESTORE;
    } catch (error) {
      logError('error in restore', error);
      return { ...Reasons.NOT_RESTORED, message: (error as StoreError).message };
    }
  }

  private async restoreOne(sale: Sale, account: string) {
    const { purchase } = sale;
    if (!purchase.transactionReceipt) return 'pending';
    const { productId } = purchase;
    const boughtElsewhere: Order = { productId, account, placedAt: 0, state: 'placed' };
    const order = sale.order ?? boughtElsewhere;
    // What was refused before may have been put right since.
    const isOwn = isPlaced(sale) || order.state === 'rejected';
    const failure = await this.deliveries.deliver(order, purchase, PurchaseApi.sendReceipt);
    if (!failure) return 'taken';
    if (!isPermanentRejection(failure)) return 'failed';
    return isOwn ? 'refused' : 'foreign';
  }
}
