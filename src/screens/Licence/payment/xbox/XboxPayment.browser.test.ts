import { expect, test } from 'vitest';
import labels from '../../../../../config/labels';
import { openModules, withTelevision } from '../../../../../test/television';
import { fallbackTexts } from '../../../../localisation/fallbackTexts';

withTelevision();

const texts = labels.translations.en_US;

/**
 * Replaces the Xbox's billing store in the page. Tests call `end.purchase` to complete the pending
 * purchase with a status.
 */
function installBillingStore() {
  const end: { purchase?: (status: number) => void } = {};
  const product = {
    storeId: 'product-2',
    productKind: 'Durable',
    skus: [],
    isInUserCollection: false,
    requestPurchaseAsync: () =>
      new Promise<{ status: number }>((resolve) => {
        end.purchase = (status) => {
          end.purchase = undefined;
          resolve({ status });
        };
      }),
  };
  const context = {
    getCustomerCollectionsIdAsync: async () => 'customer',
    getAssociatedStoreProductsAsync: async () => ({
      products: { hasKey: (id: string) => id === 'product-2', lookup: () => product },
    }),
  };
  const Windows = { Services: { Store: { StoreContext: { getDefault: () => context } } } };
  Object.assign(globalThis, { Windows, end });
}

const licences = [1, 2].map((id) => ({
  licence: { id, microsoftIAPCodes: [`product-${id}`], purchaseStrategy: { type: 'SUBSCRIPTION' } },
}));

test('the viewer cannot leave during a purchase, and returns to the plan afterwards', async () => {
  const { page, press, confirm, focus } = await openModules({ platform: 'xbox' });
  await page.addInitScript(installBillingStore);
  const endPurchase = async (status: number) => {
    await page.waitForFunction('end.purchase');
    await page.evaluate(`end.purchase(${status})`);
  };
  await page.route('**/customer/microsoft/access-token', (route) =>
    route.fulfill({ json: { accessToken: 'token', localReference: 'account' } }),
  );
  await page.route('**/licence', (route) => route.fulfill({ json: licences }));
  await page.route('**/microsoftiap/receipt', (route) =>
    route.fulfill({ status: 409, json: { messages: [] } }),
  );
  await page.goto(new URL('/test/pages/payment.html', page.url()).href);
  await page.evaluate(`import('/src/foundation/tokens.ts').then(({ $tokens }) => {
    $tokens.claims = { sub: 'robin' };
  })`);
  await expect.poll(focus).toBe('LICENSES_ROW-1');
  await press('ArrowRight', 'Enter');
  await page.getByText(texts.xboxPurchaseStatusRequesting).waitFor();
  await press('Escape', 'ArrowLeft');
  expect(await page.getByText(texts.xboxPurchaseStatusRequesting).count()).toBe(1);
  await endPurchase(2);
  await expect.poll(focus).toBe('LICENSES_ROW-2');

  // Press a plan that the billing store doesn't sell: the viewer has to see a message.
  await press('ArrowLeft', 'Enter');
  await page.getByText(texts.activeManagedPaymentEventNotFound).waitFor();
  await confirm();
  await expect.poll(focus).toBe('LICENSES_ROW-1');

  // Complete a purchase whose receipt the service rejects.
  await press('ArrowRight', 'Enter');
  await page.getByText(texts.xboxPurchaseStatusRequesting).waitFor();
  await endPurchase(0);
  await page.getByText(fallbackTexts.purchaseRefused).waitFor();
  await confirm();
  await expect.poll(focus).toBe('LICENSES_ROW-2');

  // Start a purchase, and change the session before it ends: the next viewer must not see its result.
  await press('Enter');
  await page.getByText(texts.xboxPurchaseStatusRequesting).waitFor();
  const receipt = page.waitForResponse('**/microsoftiap/receipt');
  await page.waitForFunction('end.purchase');
  await page.evaluate(`import('/src/foundation/tokens.ts').then(({ $tokens }) => {
    $tokens.session += 1;
  })`);
  await endPurchase(0);
  await receipt;
  await page.evaluate('new Promise(requestAnimationFrame)');
  expect(await page.getByText(texts.xboxPurchaseStatusRequesting).count()).toBe(1);
});
