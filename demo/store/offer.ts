/*
 * Builds the confirmation dialog's texts: one row with the price due today, or two if a trial
 * comes first.
 */
import { directionOf, type Locale } from '../catalogue/texts';
import { DAY } from '../core/clock';
import { moneyIn, type Product } from './products';
import { storeTexts } from './words';

const days = { P1D: 1, P1W: 7 } as const;

/** Returns the texts of the dialog in which customers confirm a purchase. */
export function createOffer(product: Product, locale: Locale, now: number, hasTrial: boolean) {
  // `periods` keeps the remaining texts, among them the price templates by billing period.
  const { store, today, from, free, buy, cancel, ...periods } = storeTexts[locale];
  const { name, amount, period, trial } = product;
  const { text } = moneyIn(locale, amount);
  const price = period ? periods[period].replace('{{price}}', text) : text;
  const language = locale.replace('_', '-');
  const rows = [{ when: today, price }];
  // Google's trial check only compares tokens, so the product must have a trial, too.
  if (hasTrial && trial) {
    // One period of P1W ends 7 days after `now`.
    const end = new Date(now + days[trial.period] * trial.count * DAY);
    const date = new Intl.DateTimeFormat(language, { day: 'numeric', month: 'long' }).format(end);
    rows.splice(
      0,
      1,
      { when: today, price: free },
      { when: from.replace('{{date}}', date), price },
    );
  }
  return { language, direction: directionOf(locale), store, name: name[locale], rows, buy, cancel };
}
