import { expect, test } from 'vitest';
import { drawn } from '../../test/rest';
import { openScene } from '../../test/scene';
import { withTelevision } from '../../test/television';

withTelevision();

const english = 'Four hundred settlers wake up on a perfect world, sixty years late, to find';
const arabic = 'أربعمائة مستوطن يستيقظون على عالم مثالي متأخرين ستين عاما ليجدوا أن المائدة معدة';

// As text, since the test runner rewrites imports that it sees.
const textsInPage = `(async () => {
  const { createElement } = (await import('/@id/react')).default;
  const { draw } = await import('/test/pages/focus.tsx');
  const { Text } = await import('/src/platform/Text.tsx');
  return (text, textAlign) =>
    draw(createElement(Text, {
      key: text + textAlign,
      testID: 'text',
      numberOfLines: 2,
      style: { width: 300, fontSize: 24, fontFamily: 'LibreFranklin-SemiBold', ...(textAlign && { textAlign }) },
    }, text));
})()`;

test('on an Arabic screen, a text that is too long ends in dots within its column', async () => {
  const { page } = await openScene({ direction: 'rtl' });
  const draw = await page.evaluateHandle<(text: string, textAlign?: string) => void>(textsInPage);
  const text = page.getByTestId('text');
  for (const [long, align] of [[english], [english, 'center'], [arabic], [arabic, 'center']]) {
    await draw.evaluate((draw, [long = '', align]) => draw(long, align), [long, align] as const);
    await expect.poll(() => text.textContent()).toMatch(/^.{20,}[^ ]…$/);
    // The browser has nothing more to cut.
    expect(await text.evaluate((box) => box.scrollHeight - box.clientHeight)).toBeLessThan(20);
  }
  // There may be more room later.
  await text.evaluate((box) => {
    box.style.width = '900px';
  });
  await expect.poll(() => text.textContent()).toBe(arabic);
  // Each change of direction makes a piece of its own.
  const mixed = 'أربعمائة مستوطن يستيقظون على The Corran Files عالم مثالي متأخرين ستين عاما';
  await draw.evaluate((draw, mixed) => draw(mixed), mixed);
  await expect.poll(() => text.textContent()).toMatch(/Corran Files.*…$/);
  await draw.evaluate((draw) => draw('Four hundred settlers wake up'));
  await drawn(page);
  expect(await text.textContent()).toBe('Four hundred settlers wake up');
});
