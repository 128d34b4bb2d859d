/**
 * Polyfills for the browsers of older devices. Only builds for devices that run the client in their
 * browser load this file, before all other code.
 */

import languages from 'iso-639-1';

function addMissing(target: object, members: object) {
  for (const [name, value] of Object.entries(members)) {
    if (!(name in target)) {
      // Don't make the member enumerable. Otherwise, a `for…in` loop over an array would include it.
      Object.defineProperty(target, name, { value, writable: true, configurable: true });
    }
  }
}

type Test = (item: unknown, index: number, all: unknown[]) => unknown;

function at(this: ArrayLike<unknown>, index: number) {
  return this[index < 0 ? this.length + index : index];
}

addMissing(Array.prototype, {
  at,
  findLast(this: unknown[], test: Test) {
    return this[this.findLastIndex(test)];
  },
  findLastIndex(this: unknown[], test: Test) {
    let index = this.length - 1;
    while (index >= 0 && !test(this[index], index, this)) index--;
    return index;
  },
  toReversed(this: unknown[]) {
    return [...this].reverse();
  },
  toSorted(this: unknown[], compare?: (one: unknown, other: unknown) => number) {
    return [...this].sort(compare);
  },
  toSpliced(this: unknown[], ...change: [number, number, ...unknown[]]) {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with(this: unknown[], index: number, value: unknown) {
    const copy = [...this];
    copy[index < 0 ? this.length + index : index] = value;
    return copy;
  },
});

addMissing(String.prototype, {
  at,
  replaceAll(this: string, searched: string | RegExp, replacement: string) {
    if (searched instanceof RegExp) return this.replace(searched, replacement);
    return this.replace(
      new RegExp(searched.replace(/[$()*+.?[\\\]^{|}]/g, '\\$&'), 'g'),
      replacement,
    );
  },
});

addMissing(Object, {
  hasOwn: (object: object, name: PropertyKey) =>
    Object.getOwnPropertyDescriptor(object, name) !== undefined,
});

addMissing(AbortSignal, {
  timeout(milliseconds: number) {
    const controller = new AbortController();
    setTimeout(() => controller.abort(), milliseconds);
    return controller.signal;
  },
});

addMissing(Element.prototype, {
  checkVisibility(this: Element, { visibilityProperty = false } = {}) {
    const isRendered = this.getClientRects().length > 0;
    return isRendered && !(visibilityProperty && getComputedStyle(this).visibility === 'hidden');
  },
  replaceChildren(this: Element, ...children: (Node | string)[]) {
    this.textContent = '';
    this.append(...children);
  },
});

addMissing(Intl, {
  /**
   * Returns the name of a language in that language itself, such as "Deutsch". Unlike the browser's own
   * class, this one ignores the language that is passed to the constructor, and the region of the code.
   */
  DisplayNames: class {
    of = (code: string) => languages.getNativeName(code.replace(/-.*/, '')) || code;
  },
});

/**
 * Replaces `inset` and the value `clip` of `overflow` in the CSS rules of react-native-web, because
 * older browsers don't know them. `scripts/olderStyles.ts` adapts the stylesheets of the build.
 */
const { insertRule } = CSSStyleSheet.prototype;
CSSStyleSheet.prototype.insertRule = function (rule, index) {
  const supportedRule = rule
    .replace(/([{;])inset:([^;}]+)/, '$1top:$2;right:$2;bottom:$2;left:$2')
    .replace(/(overflow-[xy]):clip/g, '$1:hidden');
  return insertRule.call(this, supportedRule, index);
};
