import { hasDeviceStore } from './deviceStore';

/**
 * The direction in which the whole client is laid out. It is decided once, at start; `force` takes
 * effect after a restart and is kept until the next one.
 */
export interface TextDirection {
  readonly isRightToLeft: boolean;
  force(isRightToLeft: boolean): void;
}

// Not through the device store: the direction must be known before anything asynchronous ends.
const KEY = 'textDirection';
const isRightToLeft = hasDeviceStore() && localStorage.getItem(KEY) === 'rtl';

export const textDirection: TextDirection = {
  isRightToLeft,
  force: (rightToLeft) => localStorage.setItem(KEY, rightToLeft ? 'rtl' : 'ltr'),
};

/** By the language of its texts, the page chooses the voice and the form of its letters. */
export function applyLanguage(language: string) {
  if (globalThis.document) document.documentElement.lang = language;
}

/** Mirrors the page; called by the entry before the first drawing. */
export function applyTextDirection() {
  document.documentElement.dir = isRightToLeft ? 'rtl' : 'ltr';
}
