/*
 * Runs the PostCSS plugin on short pieces of CSS and compares the result with the CSS expected for
 * Chromium 79, or expects an error where there is no equivalent.
 */
import postcss from 'postcss';
import { expect, test } from 'vitest';
import { olderStyles } from './olderStyles';

const written = (css: string) => {
  const { css: older } = postcss([olderStyles]).process(css, { from: undefined });
  // Collapse whitespace, so that the expected text doesn't depend on how PostCSS formats added
  // rules.
  return older.replace(/\s+/g, ' ');
};

// In the last row, two choices times two choices give four selectors.
test.each([
  [
    'a gap in a row',
    'a{display:flex;gap:1vw}',
    'a{display:flex}a > * + *{margin-inline-start:1vw}',
  ],
  [
    'a gap in a column',
    'a,b{flex-direction:column;gap:1px}',
    'a,b{flex-direction:column}a > * + *,b > * + *{margin-top:1px}',
  ],
  ['a gap in a grid stays', 'a{display:grid;gap:1px}', 'a{display:grid;gap:1px}'],
  ['the end of a line', 'a{inset-inline-end:0}', 'a{right:0}[dir="rtl"] a{right:auto;left:0}'],
  ['choices', 'a :is(b, c):is(.d, .e){top:0}', 'a b.d, a b.e, a c.d, a c.e{top:0}'],
])('%s in CSS for Chromium 79', (_, css, older) => expect(written(css)).toBe(older));

test.each([
  ['a:has(b){top:0}', ':has()'],
  [':where(a) b{top:0}', ':where()'],
  ['a{aspect-ratio:1}', 'aspect-ratio'],
])('the build fails for %s', (css, name) => expect(() => written(css)).toThrow(name));
