/*
 * Evaluates the same expressions twice in one page, first with the browser's own functions and
 * then with the polyfills, and compares the results. The browser's members are deleted in between,
 * because the polyfills define only names that their target lacks. The expressions are strings, so
 * they run in the page and not in the test process.
 */
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/**
 * Expressions that must have the same results with the polyfills as with the browser's own functions.
 */
const expressions = [
  `[1, 2, 3].at(-1) + 'abc'.at(0)`,
  `[1, 2, 3, 4].findLast((item) => item % 2)`,
  `[[1, 2].findLast((item) => item > 2), [1, 2].findLastIndex((item) => item > 2)]`,
  `((list) => [list.toSorted(), list.toReversed(), list.toSpliced(1, 1, 8, 9), list.with(-1, 7), list])([3, 1, 2])`,
  `'a.b.c (d)'.replaceAll('.', '$&-').replaceAll('(', '[').replaceAll(/[a-c]/g, 'x')`,
  `[Object.hasOwn({ a: undefined }, 'a'), Object.hasOwn({}, 'toString')]`,
  `['fr', 'ja'].map((code) => new Intl.DisplayNames([code], { type: 'language' }).of(code).toLowerCase())`,
  `[...document.body.children].map((element) => element.checkVisibility({ visibilityProperty: true }))`,
  `((line) => { line.replaceChildren('a'); line.replaceChildren('b', new Text('c')); return line.innerHTML })(document.createElement('p'))`,
];

test('the polyfills return the same results as the browser itself', async () => {
  const { page, load } = await openModules();
  // Gives `checkVisibility` three cases: visible, laid out but invisible, and without a box. With
  // `visibilityProperty`, the results are true, false and false.
  await page.setContent(`<p>Seen</p><p style="visibility: hidden">Not</p><p hidden>Not</p>`);
  const results = () => Promise.all(expressions.map((expression) => page.evaluate(expression)));
  const expected = await results();
  await page.evaluate(() => {
    const missing: [object, string[]][] = [
      [Array.prototype, ['at', 'findLast', 'findLastIndex', 'toSorted', 'toReversed']],
      [Array.prototype, ['toSpliced', 'with']],
      [String.prototype, ['at', 'replaceAll']],
      [Object, ['hasOwn']],
      [Element.prototype, ['checkVisibility', 'replaceChildren']],
      [Intl, ['DisplayNames']],
    ];
    for (const [target, names] of missing) {
      for (const name of names) Reflect.deleteProperty(target, name);
    }
  });
  // Keep this after the deletion. In the opposite order, the polyfills would skip the existing
  // members, and the expressions would then find none.
  await load('platform/polyfills');
  expect(await results()).toEqual(expected);
});
