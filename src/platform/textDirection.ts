import { deviceStorage } from './deviceStore';

/**
 * The direction in which the whole client is laid out. It is decided once, at start; `force` takes
 * effect after a restart and is kept until the next one.
 */
export interface TextDirection {
  readonly isRightToLeft: boolean;
  /** False when the set cannot keep it, so that a restart would change nothing. */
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
      console.warn('The direction of the texts cannot be kept', error);
    }
    return deviceStorage?.getItem(KEY) === direction;
  },
};

/** By the language of its texts, the page chooses the voice and the form of its letters. */
export function applyLanguage(language: string) {
  if (globalThis.document) document.documentElement.lang = language;
}

/** Mirrors the page; called by the entry before the first drawing. */
export function applyTextDirection() {
  document.documentElement.dir = isRightToLeft ? 'rtl' : 'ltr';
}
