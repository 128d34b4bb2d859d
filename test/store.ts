import type { Television } from './television';

/** Nothing is sold before its price is there. */
export const waitForPrice = ({ page }: Pick<Television, 'page'>) =>
  page.locator('[data-focus-key^=LICENSES_ROW]:focus', { hasText: '$' }).waitFor();

/** Waits until the store of the set asks whether the viewer pays, and answers with the remote. */
export async function answerStore(
  { page, press }: Pick<Television, 'page' | 'press'>,
  answer: 'buy' | 'cancel',
) {
  await page.waitForSelector('[data-focus-key=STORE-BUY]:focus');
  if (answer === 'cancel') await press('ArrowDown');
  await press('Enter');
}
