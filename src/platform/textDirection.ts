import { deviceStorage } from './deviceStore';

/**
 * The direction in which the whole client is laid out. It can't change while the client runs: `force`
 * sets the direction for all following starts.
 */
export interface TextDirection {
  readonly isRightToLeft: boolean;
  /**
   * Stores the text direction for the next start of the client. Returns whether the device could store
   * it.
   */
  force(isRightToLeft: boolean): boolean;
}

const KEY = 'textDirection';
const isRightToLeft = deviceStorage?.getItem(KEY) === 'rtl';

export const textDirection: TextDirection = {
  isRightToLeft,
  force(rightToLeft) {
    const direction = rightToLeft ? 'rtl' : 'ltr';
    try {
      deviceStorage?.setItem(KEY, direction);
    } catch (error) {
      console.warn('The text direction could not be stored on the device', error);
    }
    return deviceStorage?.getItem(KEY) === direction;
  },
};

/**
 * Sets the language of the page. Screen readers choose their voice by it, and browsers the shapes of
 * some characters.
 */
export function applyLanguage(language: string) {
  if (globalThis.document) document.documentElement.lang = language;
}

/** Sets the text direction of the page. Call this before the first render. */
export function applyTextDirection() {
  document.documentElement.dir = isRightToLeft ? 'rtl' : 'ltr';
}
