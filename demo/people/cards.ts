/*
 * Holds the saved payment cards of the demo accounts, looked up by account id.
 */
import { createHouseholds } from './households';

/** A payment card that an account has saved on the website. */
interface Card {
  cardId: string;
  cardType: string;
  last4Digits: string;
  hasExpiryDate: boolean;
  /**
   * Month and year are set only on cards whose `hasExpiryDate` is true.
   */
  expiryMonth?: number;
  expiryYear?: number;
  defaultCard: boolean;
}

/**
 * Only the ids are used. They are constants, so they match those from any other call of
 * `createHouseholds`.
 */
const { robin, ines } = createHouseholds();

const cards: Partial<Record<string, Card[]>> = {
  [robin.id]: [
    {
      cardId: '5a0f7c31',
      cardType: 'mastercard',
      last4Digits: '4417',
      hasExpiryDate: false,
      defaultCard: false,
    },
    {
      cardId: 'e82b46d9',
      cardType: 'visa',
      last4Digits: '0206',
      hasExpiryDate: true,
      expiryMonth: 9,
      expiryYear: 2031,
      defaultCard: true,
    },
  ],
  [ines.id]: [
    {
      cardId: '17c9de50',
      cardType: 'visa',
      last4Digits: '7730',
      hasExpiryDate: true,
      expiryMonth: 2,
      expiryYear: 2029,
      defaultCard: true,
    },
  ],
};

/**
 * Accounts without an entry get an empty list. Otherwise the stored array itself is returned, so
 * changing it would affect later calls.
 */
export const cardsOf = ({ id }: { id: string }): Card[] => cards[id] ?? [];
