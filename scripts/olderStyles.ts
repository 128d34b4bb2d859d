import type { Declaration, Plugin, Rule } from 'postcss';

type Side = 'left' | 'right';

/** Adds a rule after the one that contains the declaration. `find` derives the new rule's selector. */
function addRule(
  { parent, source }: Declaration,
  find: (selector: string) => string,
  style: object,
) {
  const rule = parent as Rule;
  const selectors = rule.selectors.map(find);
  const declarations = Object.entries(style).map(([prop, value]) => ({ prop, value, source }));
  rule.cloneAfter({ selectors, nodes: [] }).append(...declarations);
}

/**
 * Returns a function that replaces `inset-inline-start` or `inset-inline-end` with `left` and `right`,
 * depending on the text direction.
 */
const inDirection = (side: Side, otherSide: Side) => (declaration: Declaration) => {
  const { value } = declaration;
  declaration.prop = side;
  addRule(declaration, (selector) => `[dir="rtl"] ${selector}`, {
    [side]: 'auto',
    [otherSide]: value,
  });
};

/** Replaces a selector that contains `:is(a, b)` with one selector for each alternative. */
function expandChoices(selector: string): string[] {
  const [, before, choices, after] = /^(.*?):is\(([^()]*)\)(.*)$/s.exec(selector) ?? [];
  if (!choices) return [selector];
  return choices.split(',').flatMap((choice) => expandChoices(before + choice.trim() + after));
}

const has = ({ parent }: Declaration, prop: string, value: string) =>
  (parent as Rule).some(
    (node) => node.type === 'decl' && node.prop === prop && node.value === value,
  );

const reject = (node: Declaration | Rule, name: string) => {
  throw node.error(`Chromium 79, the browser of older televisions, does not support ${name}`);
};

/**
 * Converts CSS that Chromium 79 doesn't support and that Vite doesn't convert. The build fails for
 * features without an equivalent.
 */
export const olderStyles: Plugin = {
  postcssPlugin: 'older-styles',
  Rule(rule) {
    const [newer] = /:(has|where)\(/.exec(rule.selector) ?? [];
    if (newer) reject(rule, `${newer})`);
    if (rule.selector.includes(':is(')) rule.selectors = rule.selectors.flatMap(expandChoices);
  },
  Declaration: {
    'aspect-ratio': (declaration) => reject(declaration, declaration.prop),
    'inset-inline-start': inDirection('left', 'right'),
    'inset-inline-end': inDirection('right', 'left'),
    gap(declaration) {
      if (has(declaration, 'display', 'grid')) return;
      const isColumn = has(declaration, 'flex-direction', 'column');
      const margin = isColumn ? 'margin-top' : 'margin-inline-start';
      addRule(declaration, (selector) => `${selector} > * + *`, { [margin]: declaration.value });
      declaration.remove();
    },
  },
};
