import './purchaseDialog.css';
import { device } from './device';
import { createButton, createTextElement, openModal } from './modal';
import { absorbBackKey } from './remote';

/** An offer of the billing store, with all texts in the store's language. */
export interface Offer {
  language: string;
  direction: string;
  /** Name of the billing store. */
  store: string;
  name: string;
  /** The prices, each with the time from which it applies. */
  rows: { when: string; price: string }[];
  buy: string;
  cancel: string;
}

/**
 * Asks the viewer to pay, in a dialog of the billing store. Returns whether the viewer has agreed. The
 * dialog belongs to the device, so the client can't close it.
 */
export function confirmPurchase(offer: Offer): Promise<boolean> {
  const { language, direction, store, name, rows, buy, cancel } = offer;
  const dialog = document.createElement('dialog');
  dialog.className = 'store-dialog';
  dialog.lang = language;
  dialog.dir = direction;

  const prices = document.createElement('dl');
  prices.append(
    ...rows.flatMap(({ when, price }) => [
      createTextElement('dt', when),
      createTextElement('dd', price),
    ]),
  );
  return new Promise((resolve) => {
    const finish = (isAgreed: boolean) => {
      close();
      resolve(isAgreed);
    };
    dialog.append(
      createTextElement('header', store),
      createTextElement('h2', name),
      createTextElement('p', device.applicationName),
      prices,
      createButton(buy, 'STORE-BUY', () => finish(true), { isGuarded: true }),
      createButton(cancel, 'STORE-CANCEL', () => finish(false)),
    );
    const close = openModal(dialog, () => {
      finish(false);
      absorbBackKey();
    });
  });
}
