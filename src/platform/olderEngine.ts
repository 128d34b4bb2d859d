import languages from 'iso-639-1';

/**
 * What the browsers of older sets lack. Only the builds for such sets load it, before anything else.
 */

/** Adds what is missing, hidden from loops as the engine's own would be. */
function complete(target: object, members: object) {
  for (const [name, value] of Object.entries(members)) {
    if (!(name in target)) {
      Object.defineProperty(target, name, { value, writable: true, configurable: true });
    }
  }
}

type Test = (item: unknown, index: number, all: unknown[]) => unknown;

function at(this: ArrayLike<unknown>, index: number) {
  return this[index < 0 ? this.length + index : index];
}

complete(Array.prototype, {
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

complete(String.prototype, {
  at,
  replaceAll(this: string, searched: string | RegExp, replacement: string) {
    if (searched instanceof RegExp) return this.replace(searched, replacement);
    return this.replace(
      new RegExp(searched.replace(/[$()*+.?[\\\]^{|}]/g, '\\$&'), 'g'),
      replacement,
    );
  },
});

complete(Object, {
  hasOwn: (object: object, name: PropertyKey) =>
    Object.getOwnPropertyDescriptor(object, name) !== undefined,
});

complete(AbortSignal, {
  timeout(milliseconds: number) {
    const controller = new AbortController();
    setTimeout(() => controller.abort(), milliseconds);
    return controller.signal;
  },
});

complete(Element.prototype, {
  checkVisibility(this: Element, { visibilityProperty = false } = {}) {
    const isDrawn = this.getClientRects().length > 0;
    return isDrawn && !(visibilityProperty && getComputedStyle(this).visibility === 'hidden');
  },
  replaceChildren(this: Element, ...children: (Node | string)[]) {
    this.textContent = '';
    this.append(...children);
  },
});

complete(Intl, {
  /** Knows each language by its own name alone. */
  DisplayNames: class {
    of = (code: string) => languages.getNativeName(code) || code;
  },
});

/** The toolkit writes its styles while the client runs; see `scripts/olderStyles.ts` for the others. */
const { insertRule } = CSSStyleSheet.prototype;
CSSStyleSheet.prototype.insertRule = function (rule, index) {
  const known = rule
    .replace(/([{;])inset:([^;}]+)/, '$1top:$2;right:$2;bottom:$2;left:$2')
    .replace(/(overflow-[xy]):clip/g, '$1:hidden');
  return insertRule.call(this, known, index);
};
