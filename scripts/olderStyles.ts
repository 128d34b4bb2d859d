import type { Declaration, Plugin, Rule } from 'postcss';

type Side = 'left' | 'right';

/** Says something more, after the rule of a declaration, about elements found from those it styles. */
function add({ parent, source }: Declaration, find: (selector: string) => string, style: object) {
  const rule = parent as Rule;
  const selectors = rule.selectors.map(find);
  const declarations = Object.entries(style).map(([prop, value]) => ({ prop, value, source }));
  rule.cloneAfter({ selectors, nodes: [] }).append(...declarations);
}

/** The start and the end of a line change sides with the direction of the page. */
const inDirection = (side: Side, otherSide: Side) => (declaration: Declaration) => {
  const { value } = declaration;
  declaration.prop = side;
  add(declaration, (selector) => `[dir="rtl"] ${selector}`, { [side]: 'auto', [otherSide]: value });
};

/** One selector for each choice that a selector leaves. */
function choicesOf(selector: string): string[] {
  const [, before, choices, after] = /^(.*?):is\(([^()]*)\)(.*)$/s.exec(selector) ?? [];
  if (!choices) return [selector];
  return choices.split(',').flatMap((choice) => choicesOf(before + choice.trim() + after));
}

const has = ({ parent }: Declaration, prop: string, value: string) =>
  (parent as Rule).some(
    (node) => node.type === 'decl' && node.prop === prop && node.value === value,
  );

const refuse = (node: Declaration | Rule, name: string) => {
  throw node.error(`The browsers of older sets do not know ${name}`);
};

/**
 * Writes style sheets for Chromium 79, where the build does not do so by itself. What cannot be said
 * there ends the build.
 */
export const olderStyles: Plugin = {
  postcssPlugin: 'older-styles',
  Rule(rule) {
    const [newer] = /:(has|where)\(/.exec(rule.selector) ?? [];
    if (newer) refuse(rule, `${newer})`);
    if (rule.selector.includes(':is(')) rule.selectors = rule.selectors.flatMap(choicesOf);
  },
  Declaration: {
    'aspect-ratio': (declaration) => refuse(declaration, declaration.prop),
    'inset-inline-start': inDirection('left', 'right'),
    'inset-inline-end': inDirection('right', 'left'),
    gap(declaration) {
      if (has(declaration, 'display', 'grid')) return;
      const isColumn = has(declaration, 'flex-direction', 'column');
      const margin = isColumn ? 'margin-top' : 'margin-inline-start';
      add(declaration, (selector) => `${selector} > * + *`, { [margin]: declaration.value });
      declaration.remove();
    },
  },
};
