import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../../../config/environment';
import { SeededRandom } from '../../../../../demo/pictures/random';
import type { RequestOptions } from '../../../../foundation/http/steps';
import type { LicenceEntry } from '../../../../lib/store/licence/model';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
/** Time after which a payment without a result no longer prevents another one. */
const CONFIRMATION_TIMEOUT = 30 * MINUTE;

/** Number of simulated devices. Some thousands find rarer errors, but take minutes. */
const DEVICES = 100;

const accounts = ['robin', 'nadia'] as const;
interface Plan {
  id: number;
  family: number;
  type: 'SUBSCRIPTION' | 'PPV';
}
/** Two subscriptions that replace each other, and two live events that don't. */
const plans: [Plan, ...Plan[]] = [
  { id: 1, family: 1, type: 'SUBSCRIPTION' },
  { id: 2, family: 1, type: 'SUBSCRIPTION' },
  { id: 3, family: 2, type: 'PPV' },
  { id: 4, family: 2, type: 'PPV' },
];

const isSamePurchase = (one: Plan, other: Plan) =>
  one === other || (one.family === other.family && one.type === 'SUBSCRIPTION');

const entryOf = ({ id, family, type }: Plan, isActive = false): LicenceEntry => ({
  licence: { id, family, type: 'STANDARD', purchaseStrategy: { type } },
  licenceStatus: { status: isActive ? 'ACTIVE' : 'INACTIVE' },
  paymentProviderInfo: isActive ? { type: 'STRIPE' } : null,
});

const answer = (status: number, body: unknown = {}) =>
  new Response(JSON.stringify(body), { status, headers: { 'Content-Type': 'application/json' } });

const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));

interface Sale {
  account: string;
  plan: Plan;
  activeAt: number;
}

/**
 * A service that sells plans. Its answers may be late or lost, and it may activate a plan up to 25
 * minutes after the payment.
 */
class Service {
  readonly sales: Sale[] = [];
  readonly mistakes: string[] = [];
  isReliable = false;
  /** The plans that each viewer has confirmed to pay for. */
  readonly confirmed: Record<string, Set<Plan>> = { robin: new Set(), nadia: new Set() };
  private readonly baskets = new Map<string, Plan>();

  constructor(
    private readonly random: SeededRandom,
    private readonly now: () => number,
  ) {}

  /** Returns the account's plans. A subscription ends when another one of its family begins. */
  activePlans(account: string): Plan[] {
    const begun = this.sales.filter(
      (sale) => sale.account === account && sale.activeAt <= this.now(),
    );
    return begun
      .filter(
        ({ plan }, index) =>
          !begun.slice(index + 1).some((next) => isSamePurchase(plan, next.plan)),
      )
      .map(({ plan }) => plan);
  }

  readonly handle = async (path: string, { headers, timeout = 10 * SECOND }: RequestOptions) => {
    const account = JSON.parse(atob(headers?.Authorization?.split('.')[1] ?? '')).sub;
    const isPayment = path.includes('/pay/');
    if (!this.isReliable && this.random.chance(0.1)) return this.lose(timeout);
    const response = isPayment ? this.charge(account) : this.respond(path, account);
    if (this.isReliable) return response;
    const delay = this.random.chance(isPayment ? 0.3 : 0.05) ? 60 * SECOND : 2 * SECOND;
    const time = this.random.between(0, delay);
    return time > timeout ? this.lose(timeout) : wait(time).then(() => response);
  };

  private async lose(timeout: number): Promise<Response> {
    await wait(this.random.between(0, timeout));
    throw new TypeError('Failed to fetch');
  }

  private respond(path: string, account: string) {
    const active = this.activePlans(account);
    if (path.endsWith('/licence')) {
      return answer(
        200,
        plans.map((plan) => entryOf(plan, active.includes(plan))),
      );
    }
    const plan = plans.find(({ id }) => path.endsWith(`/baskets/${id}`));
    if (!plan || active.includes(plan)) return answer(409, { messages: ['The account has it'] });
    this.baskets.set(account, plan);
    return answer(200, { total: { amount: 500, scale: 2, currency: 'USD' } });
  }

  private charge(account: string): Response {
    const plan = this.baskets.get(account);
    if (!plan) return answer(409, { messages: ['paymentError'] });
    if (!this.isReliable && this.random.chance(0.2)) {
      return this.random.chance(0.5)
        ? answer(this.random.pick([409, 500]), { messages: ['paymentCardDeclined'] })
        : answer(400, { messages: ['A reason that the client has no text for'] });
    }
    const isPaidAlready = this.sales.some(
      (sale) =>
        sale.account === account &&
        isSamePurchase(sale.plan, plan) &&
        (sale.activeAt > this.now() || this.activePlans(account).includes(plan)),
    );
    if (isPaidAlready) this.mistakes.push(`${account} has paid twice for plan ${plan.id}`);
    if (!this.confirmed[account]?.has(plan))
      this.mistakes.push(`${account} has not agreed to pay for plan ${plan.id}`);
    this.baskets.delete(account);
    const isLate = !this.isReliable && this.random.chance(0.5);
    const activeAt = this.now() + (isLate ? this.random.between(0, 25 * MINUTE) : 0);
    this.sales.push({ account, plan, activeAt });
    if (this.isReliable) return answer(200);
    if (this.random.chance(0.1)) return answer(500, { messages: ['paymentError'] });
    // Sometimes answer like after a connection error, when the browser sends the request again.
    return this.random.chance(0.2) ? this.charge(account) : answer(200);
  }
}

/** Starts the client on a device. It only knows what an earlier run has stored there. */
async function startClient(service: Service) {
  vi.resetModules();
  const [{ DependencyManager }, { Http }, { errorMiddleware }, { $storage }, { $tokens }] =
    await Promise.all([
      import('../../../../lib/store/core/DependencyManager'),
      import('../../../../foundation/http/Http'),
      import('../../../../foundation/http/client'),
      import('../../../../foundation/storage'),
      import('../../../../foundation/tokens'),
    ]);
  const { $translation } = await import('../../../../localisation/service');
  const { CardPaymentApi } = await import('./CardPaymentApi');
  const { checkEarlierPayments, payWithCard } = await import('./payWithCard');
  Object.assign($translation.labels, {
    paymentCardDeclined: 'Your card was declined',
    paymentError: "Your payment couldn't be processed",
  });
  const httpService = new Http({
    storageProvider: $storage,
    tokens: $tokens,
    driver: service.handle,
  });
  httpService.setMiddlewares({ errorMiddlewares: [errorMiddleware] });
  DependencyManager.init({ httpService } as never);
  await $tokens.read();
  let presses = 0;
  return {
    signIn: (sub: string) =>
      $tokens.begin({ authorisationToken: `e30.${btoa(JSON.stringify({ sub }))}.e30` }),
    /** Chooses a plan, and confirms the payment later, unless the viewer has left the page by then. */
    async buy(plan: Plan, hesitation: number) {
      const account = $tokens.claims?.sub ?? '';
      const fillBasket = async () => {
        await CardPaymentApi.addToBasket({ sku: String(plan.id) } as never);
      };
      presses += 1;
      const press = presses;
      const isLeft = () => press !== presses || $tokens.claims?.sub !== account;
      if (await checkEarlierPayments(entryOf(plan))) return;
      if (isLeft()) return;
      await fillBasket();
      await wait(hesitation);
      if (isLeft()) return;
      service.confirmed[account]?.add(plan);
      await payWithCard(entryOf(plan), 'card', fillBasket);
    },
  };
}

beforeEach(() => {
  vi.doMock('../../../../../config/build', () => environmentOf({ PLATFORM: 'tizen' }));
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** Starts the clock of a new run of the client. Timers of the previous run end. */
const startClock = (now: number) =>
  vi.useFakeTimers({ now, toFake: ['setTimeout', 'clearTimeout', 'Date', 'performance'] });

/** Runs a random history of presses, power cuts and changes of the viewer. Returns what went wrong. */
async function findMistakes(seed: number) {
  const random = new SeededRandom(String(seed));
  const texts = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => void texts.set(key, text),
    removeItem: (key: string) => void texts.delete(key),
  });
  startClock(0);
  let runStart = 0;
  const now = () => runStart + performance.now();
  const service = new Service(random, now);
  let client = await startClient(service);
  await client.signIn('robin');
  const wanted = new Map(accounts.map((account) => [account, random.pick(plans)]));

  for (let step = 0; step < 12; step += 1) {
    const event = random.next();
    if (event < 0.1) {
      const pause = random.between(0, 10 * MINUTE);
      runStart = now() + pause;
      startClock(Date.now() + pause);
      client = await startClient(service);
    } else if (event < 0.2) {
      await client.signIn(random.pick(accounts));
    } else if (event < 0.25) {
      vi.setSystemTime(Date.now() - random.between(0, 120 * MINUTE));
    } else {
      client.buy(random.pick(plans), random.between(0, 10 * SECOND)).catch(() => {});
    }
    await vi.advanceTimersByTimeAsync(
      random.between(0, random.pick([SECOND, 20 * SECOND, 2 * MINUTE])),
    );
  }

  // In the end, the service works, and each viewer gets the plan that they want.
  service.isReliable = true;
  await vi.advanceTimersByTimeAsync(CONFIRMATION_TIMEOUT + 2 * MINUTE);
  for (const [account, plan] of wanted) {
    await client.signIn(account);
    if (service.activePlans(account).includes(plan)) continue;
    client.buy(plan, 0).catch((error) => service.mistakes.push(`${account}: ${error}`));
    await vi.advanceTimersByTimeAsync(MINUTE);
    if (!service.activePlans(account).includes(plan)) {
      service.mistakes.push(`${account} can't get plan ${plan.id}`);
    }
  }
  return service.mistakes;
}

test.each(Array.from({ length: DEVICES }, (_, seed) => seed))(
  'on device %i, each plan is paid by card once and by its buyer',
  async (seed) => {
    expect(await findMistakes(seed)).toEqual([]);
  },
);
