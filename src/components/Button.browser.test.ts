/*
 * Tests `Button` in a real page: which text it displays, how it reports a press, and that loading
 * doesn't change its layout. The functions given to `testPage.evaluate` run in the page, so they
 * receive their props as an argument and report back through `records`.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';

withTelevision();

test.each([
  ['its own text rather than that of a label key', { text: 'Play', label: 'home' }, 'Play'],
  ['a suffix after the text', { text: 'Season', textSuffix: '2', toUpperCase: true }, 'SEASON 2'],
  ['no text if only the icon is displayed', { text: 'Play', iconOnly: true }, ''],
])('a button shows %s', async (_, props, shown) => {
  const { page, testPage, takeRecords, press } = await openTestPage();
  await testPage.evaluate(({ render, button, records }, props) => {
    // Counts the arguments, because `onPress` must be called without any, whatever the focus
    // handling passes on.
    const onPress = (...given: unknown[]) => records.push(`pressed with ${given.length}`);
    render(button({ ...props, focusKey: 'ONE', forceFocus: true, onPress }));
  }, props);
  expect(await page.textContent('[data-focus-key=ONE]')).toBe(shown);
  await press('Enter');
  expect(await takeRecords()).toEqual(['pressed with 0']);
});

test('a loading button keeps its place and size', async () => {
  const { page, testPage } = await openTestPage();
  // Renders the button again under the same focus key and returns its box, so the two results
  // differ if the spinner or the hidden text changes the position or the size.
  const placeWhile = async (loading: boolean) => {
    await testPage.evaluate(({ render, button }, props) => render(button(props)), {
      focusKey: 'ONE',
      text: 'Go on to the next one',
      style: { marginBottom: 3 },
      loading,
    });
    // The text of a loading button stays in the document and takes up space, but it isn't visible.
    expect(await page.getByText('Go on').isVisible()).toBe(!loading);
    return page.locator('[data-focus-key=ONE]').boundingBox();
  };
  expect(await placeWhile(false)).toEqual(await placeWhile(true));
});
