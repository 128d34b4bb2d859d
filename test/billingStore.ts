import type { Television } from './television';

/** Waits until the focused plan displays its price. Before that, it can't be bought. */
export const waitForPrice = ({ page }: Pick<Television, 'page'>) =>
  page.locator('[data-focus-key^=LICENSES_ROW]:focus', { hasText: '$' }).waitFor();

/** Waits for the purchase dialog of the device's billing store, and selects a button in it. */
export async function answerPurchaseDialog(
  { page, press, confirm }: Pick<Television, 'page' | 'press' | 'confirm'>,
  answer: 'buy' | 'cancel',
) {
  await page.waitForSelector('[data-focus-key=STORE-BUY]:focus');
  if (answer === 'cancel') await press('ArrowDown', 'Enter');
  else await confirm();
}
