import { FocusKeys } from '../../../../focus/focusKeys';

export const PIN_LENGTH = 4;

/** Values of the number pad's buttons. The focus key of a button contains its value. */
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

/**
 * Returns the PIN after a press of a digit or of the backspace key. Ignores digits when the PIN is
 * complete.
 */
export const applyKey = (pin: string, key: string): string =>
  key === KEYPAD.BACKSPACE ? pin.slice(0, -1) : (pin + key).slice(0, PIN_LENGTH);

/** Returns the index of the box for the next digit, or of the last box if the PIN is complete. */
export const getActiveBoxIndex = (pin: string): number => Math.min(pin.length, PIN_LENGTH - 1);
