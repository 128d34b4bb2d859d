/*
 * Renders `Text` in a browser page with a right-to-left layout and checks how it shortens long
 * texts. A function that is created inside the page renders each text, and the test reads the
 * element from outside. The steps build on each other: the box that is widened holds the text that
 * the loop rendered last.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';
import { waitForRender } from '../../test/waiting';

withTelevision();

const english = 'Four hundred settlers wake up on a perfect world, sixty years late, to find';
const arabic = 'أربعمائة مستوطن يستيقظون على عالم مثالي متأخرين ستين عاما ليجدوا أن المائدة معدة';

/**
 * Two lines are needed, since `Text` shortens only paragraphs itself. The key makes React create a
 * new element for each text and alignment, instead of updating a shortened one.
 */
const textsInPage = `(async () => {
  const { createElement } = (await import('/@id/react')).default;
  const { render } = await import('/test/pages/focus.tsx');
  const { Text } = await import('/src/platform/Text.tsx');
  return (text, textAlign) =>
    render(createElement(Text, {
      key: text + textAlign,
      testID: 'text',
      numberOfLines: 2,
      style: { width: 300, fontSize: 24, fontFamily: 'LibreFranklin-SemiBold', ...(textAlign && { textAlign }) },
    }, text));
})()`;

test('in a right-to-left layout, a text that is too long ends with an ellipsis inside its column', async () => {
  const { page } = await openTestPage({ direction: 'rtl' });
  const render = await runInPage<(text: string, textAlign?: string) => void>(page, textsInPage);
  const text = page.getByTestId('text');
  for (const [long, align] of [[english], [english, 'center'], [arabic], [arabic, 'center']]) {
    await render.evaluate((render, [long = '', align]) => render(long, align), [
      long,
      align,
    ] as const);
    // Poll, because the shortening waits for a module to load. At least 21 characters have to
    // remain before the ellipsis, and the last one can't be a space.
    await expect.poll(() => text.textContent()).toMatch(/^.{20,}[^ ]…$/);
    // The shortened text has to fit, so that the browser doesn't cut it off as well.
    expect(await text.evaluate((box) => box.scrollHeight - box.clientHeight)).toBeLessThan(20);
  }
  // Widen the text's box: the whole text has to appear again.
  await text.evaluate((box) => {
    box.style.width = '900px';
  });
  await expect.poll(() => text.textContent()).toBe(arabic);
  // Test a text that changes its direction: the browser measures the parts of such a line separately.
  const mixed = 'أربعمائة مستوطن يستيقظون على The Corran Files عالم مثالي متأخرين ستين عاما';
  await render.evaluate((render, mixed) => render(mixed), mixed);
  await expect.poll(() => text.textContent()).toMatch(/Corran Files.*…$/);
  await render.evaluate((render) => render('Four hundred settlers wake up'));
  // Don't poll here: the full text would match at once, before a needless shortening could show.
  await waitForRender(page);
  expect(await text.textContent()).toBe('Four hundred settlers wake up');
});
