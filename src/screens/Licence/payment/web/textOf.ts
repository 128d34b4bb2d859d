import { getPrice } from '../../licenceRules';
import type { Money } from './CardPaymentApi';

/** A sum of the basket as the viewer reads it. */
export const textOf = (money: Money | undefined) => (money ? getPrice(money, money.amount) : '');
