import './purchaseDialog.css';
import { device } from './device';
import { createButton, createTextElement, openModal } from './modal';
import { absorbBackKey } from './remote';

/** What the store sells, in its own words. */
export interface Offer {
  language: string;
  direction: string;
  /** What the store is called. */
  store: string;
  name: string;
  /** What is paid today, and from when on another price holds. */
  rows: { when: string; price: string }[];
  buy: string;
  cancel: string;
}

/**
 * The store's question whether the viewer pays. It belongs to the set: nothing that happens in the
 * client closes it.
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
    const answer = (isAgreed: boolean) => {
      close();
      resolve(isAgreed);
    };
    dialog.append(
      createTextElement('header', store),
      createTextElement('h2', name),
      createTextElement('p', device.applicationName),
      prices,
      createButton(buy, 'STORE-BUY', () => answer(true)),
      createButton(cancel, 'STORE-CANCEL', () => answer(false)),
    );
    const close = openModal(dialog, () => {
      answer(false);
      absorbBackKey();
    });
  });
}
