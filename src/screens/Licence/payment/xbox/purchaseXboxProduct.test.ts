import { afterEach, expect, test, vi } from 'vitest';
import { plans } from '../../../../../demo/catalogue/plans';
import { productCodesOf } from '../../../../../demo/records/licences';
import { claimsOf } from '../../../../foundation/storage';
import { $tokens } from '../../../../foundation/tokens';
import { platformForTest } from '../../../../lib/store/testing';
import { Reasons } from '../../../../libraries/IAPManager/messages';
import { PurchaseApi } from '../../../../libraries/IAPManager/PurchaseApi';
import { XboxPurchaseStatus } from '../../../../platform/xboxStore';
import { purchaseXboxProduct, XboxPurchaseProgress } from './purchaseXboxProduct';

const { SUCCESSFUL_PURCHASE, ALREADY_OWNED, UNSUCCESSFUL_PURCHASE } = XboxPurchaseStatus;
const [cinema = ''] = productCodesOf(plans.cinema);
const { CONNECTING, LINKING, FETCHING, REQUESTING } = XboxPurchaseProgress;

afterEach(() => void vi.useRealTimers());

/** A console whose store sells one plan, and whether the viewer has it after having asked for these. */
async function buy(productIds: string[], status: number, { isAway = false, hasLeft = false } = {}) {
  const product = {
    storeId: cinema,
    productKind: 'Durable',
    skus: [{ storeId: `${cinema}/0010` }],
    requestPurchaseAsync: async () => {
      $tokens.claims = viewer;
      return { status };
    },
  };
  const context = {
    getCustomerCollectionsIdAsync: async (token: string, account: string) => `${token} ${account}`,
    getAssociatedStoreProductsAsync: async () => ({
      products: { hasKey: (id: string) => id === cinema, lookup: () => product },
    }),
  };
  vi.stubGlobal('Windows', {
    Services: { Store: { StoreContext: { getDefault: () => context } } },
  });

  const { demo, asked } = await platformForTest();
  const viewer = claimsOf((await demo.signIn()).authorisationToken);
  $tokens.claims = hasLeft ? { sub: 'somebody else' } : viewer;
  const receipts = () => asked().filter((path) => path.includes('/microsoftiap/receipt')).length;
  if (isAway)
    demo.world.faults.add({ path: '/api/v2/microsoftiap/receipt', status: 503, times: 1 });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const progress: string[] = [];
  const end = purchaseXboxProduct(productIds, (step) => progress.push(step));
  if (isAway) {
    await expect.poll(receipts).toBe(1);
    await vi.advanceTimersByTimeAsync(10_000);
  }
  const isBought = await end;
  const entries = await PurchaseApi.getLicences();
  const entry = entries.find(({ licence }) => licence.id === plans.cinema.id);
  return { isBought, progress, receipts: receipts(), status: entry?.licenceStatus?.status };
}

test.each([
  ['is paid', SUCCESSFUL_PURCHASE, false, 1],
  ['was paid before', ALREADY_OWNED, false, 1],
  ['is paid while the service is away for a moment', SUCCESSFUL_PURCHASE, true, 2],
])('a plan that %s is there', async (_, status, isAway, receipts) => {
  expect(await buy(['elsewhere', cinema], status, { isAway })).toEqual({
    isBought: true,
    progress: [CONNECTING, LINKING, FETCHING, REQUESTING],
    receipts,
    status: 'ACTIVE',
  });
});

test('without a payment nothing is claimed', async () => {
  const { isBought, receipts } = await buy([cinema], UNSUCCESSFUL_PURCHASE);
  expect([isBought, receipts]).toEqual([false, 0]);
});

test('a plan that the store does not sell fails before anybody pays', async () => {
  await expect(buy(['elsewhere'], SUCCESSFUL_PURCHASE)).rejects.toThrow('["elsewhere"]');
});

test('what somebody has paid who is gone by then goes to nobody else', async () => {
  const end = buy([cinema], SUCCESSFUL_PURCHASE, { hasLeft: true });
  await expect(end).rejects.toThrow();
});

test('what one account has paid for is not proved as the purchase of the next one', async () => {
  const sold = buy([cinema], SUCCESSFUL_PURCHASE, { hasLeft: true });
  await expect(sold).rejects.toThrow();
  await expect(buy([cinema], ALREADY_OWNED)).rejects.toBe(Reasons.OF_ANOTHER_ACCOUNT);
  expect((await buy([cinema], SUCCESSFUL_PURCHASE)).isBought).toBe(true);
});
