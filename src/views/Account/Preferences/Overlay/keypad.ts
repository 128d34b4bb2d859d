import { FocusKeys } from '../../../../focus/focusKeys';

export const PIN_LENGTH = 4;

/** What a key does, and what completes its focus key. */
export const KEYPAD = {
  ZERO: '0',
  ONE: '1',
  TWO: '2',
  THREE: '3',
  FOUR: '4',
  FIVE: '5',
  SIX: '6',
  SEVEN: '7',
  EIGHT: '8',
  NINE: '9',
  BACKSPACE: '<',
  SUBMIT: 'submit',
  CANCEL: 'cancel',
  FORGOT: 'forgot',
} as const;

export const focusKeyOf = (key: string) => `${FocusKeys.PIN_INPUT}${key}`;

export const buttonRows = [
  [KEYPAD.ONE, KEYPAD.TWO, KEYPAD.THREE],
  [KEYPAD.FOUR, KEYPAD.FIVE, KEYPAD.SIX],
  [KEYPAD.SEVEN, KEYPAD.EIGHT, KEYPAD.NINE],
  [KEYPAD.BACKSPACE, KEYPAD.ZERO, KEYPAD.CANCEL],
] as const;
export type Key = (typeof buttonRows)[number][number];

/** The entry after a digit or a step back. What is full takes no more. */
export const enter = (pin: string, key: string): string =>
  key === KEYPAD.BACKSPACE ? pin.slice(0, -1) : (pin + key).slice(0, PIN_LENGTH);

/** The place that the next digit fills; the last one once all are there. */
export const activePlace = (pin: string): number => Math.min(pin.length, PIN_LENGTH - 1);
