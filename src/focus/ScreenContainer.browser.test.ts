/*
 * Checks on which sides arrow keys can leave a screen, and that a screen gives the focus back to
 * its last focused control. Controls outside the screen serve as targets: the key that has the
 * focus after a press tells whether the focus got out.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';

withTelevision();

test.each([
  ['arrow keys cannot leave a screen of full width', 'ltr', {}, []],
  [
    'arrow keys can leave a screen beside the menu towards the menu',
    'ltr',
    { hasSidebar: true },
    ['Left'],
  ],
  ['in right-to-left languages, the menu is on the right', 'rtl', { hasSidebar: true }, ['Right']],
  [
    'arrow keys can leave a screen beside the account menu towards that menu',
    'ltr',
    { isAccountScreen: true },
    ['Left'],
  ],
  ['arrow keys cannot leave a screen that is no focus group', 'ltr', { focusable: false }, []],
])('%s', async (_, direction, props, open) => {
  const { testPage, press, focus, setFocus } = await openTestPage({ direction });
  await testPage.evaluate(({ render, screen, control, at }, props) => {
    render(
      screen(props, control('INNER', at(900, 500))),
      control('Left', at(-300, 500)),
      control('Right', at(2100, 500)),
      control('Up', at(900, -200)),
      control('Down', at(900, 1200)),
    );
  }, props);
  const reached: (string | undefined)[] = [];
  for (const side of ['Left', 'Right', 'Up', 'Down']) {
    // Start from INNER for each side, since the press before may have led out. Beside the menu in
    // a left-to-right language, the keys reached are Left, INNER, INNER, INNER, and the filter
    // leaves only Left.
    await setFocus('INNER');
    await press(`Arrow${side}`);
    reached.push(await focus());
  }
  expect(reached.filter((key) => key !== 'INNER')).toEqual(open);
});

test('a screen can be focused by its name, and returns the focus to the control that had it last', async () => {
  const { testPage, press, focus, setFocus } = await openTestPage();
  await testPage.evaluate(({ render, screen, control, at }) => {
    const props = { screenName: 'CustomSection', hasSidebar: true } as const;
    render(
      control('MENU', at(-300, 100)),
      screen(props, control('ONE'), control('TWO'), control('THREE')),
    );
  });
  await setFocus('TWO');
  await press('ArrowLeft');
  expect(await focus()).toBe('MENU');
  // Both ways back must lead to TWO: an arrow key from the menu, and setFocus with the key that
  // the screen's group derives from its name.
  await press('ArrowRight');
  expect(await focus()).toBe('TWO');
  await setFocus('MENU');
  await setFocus('SCREEN-CUSTOMSECTION');
  expect(await focus()).toBe('TWO');
});
