/*
 * Tests the on-screen keyboard in a browser, from opening it in a form to the text that ends up in
 * the fields. Each test opens the same form, in which the first field has the focus, and then
 * sends key presses or clicks. Keys of the on-screen keyboard are found by their focus key, which
 * follows what they display at that moment, so a capital can only be tapped while the capitals are
 * shown.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../test/television';
import { openTestPage } from '../../../test/testPage';

withTelevision();

interface Options extends NonNullable<Parameters<typeof openTestPage>[0]> {
  language?: string;
  /** Whether loading the keyboard fails. */
  isMissing?: boolean;
}

/** Displays a form on a page in this language. */
async function openForm({ language = 'en-US', isMissing, ...options }: Options = {}) {
  const device = await openTestPage(options);
  const { page, press, focus } = device;
  // Blocks the requests for the keyboard until a test removes this route again.
  if (isMissing) await page.route(/showKeyboard/, (route) => route.abort());
  const direction = await device.load<typeof import('../textDirection')>('platform/textDirection');
  await direction.evaluate(({ applyLanguage }, language) => applyLanguage(language), language);
  // This function runs in the page, so it can use its arguments but no variables of the test. From
  // MAIL, three presses of Down lead past PASSWORD and GO to NAME.
  await device.testPage.evaluate(({ render, button, textInput, records }) => {
    const onSubmitEditing = () => records.push('done');
    render(
      textInput({ focusKey: 'MAIL', forceFocus: true, keyboardType: 'email-address' }),
      textInput({ focusKey: 'PASSWORD', secureTextEntry: true }),
      button({ focusKey: 'GO', text: 'Go' }),
      textInput({ focusKey: 'NAME', placeholder: 'Name', onSubmitEditing }),
    );
  });
  /**
   * Returns the arrow to press on the remote to get from the focused control to a key of the on-screen
   * keyboard.
   */
  const arrowTo = (key: string) =>
    page.evaluate((key) => {
      const boxOf = (key: string) => document.querySelector(key)?.getBoundingClientRect();
      const [from, to] = [boxOf(':focus'), boxOf(`[data-focus-key="${key}"]`)];
      // Fail with the name of the key, for example if it is on another page of the keyboard.
      // Otherwise the loop in tap would have no direction to go.
      if (!from || !to) throw new Error(`No ${key}`);
      // Rows come before columns: only when the two boxes overlap vertically does the focus move
      // sideways. This also works for the ✓ key, which covers two rows.
      if (to.bottom <= from.top) return 'ArrowUp';
      if (to.top >= from.bottom) return 'ArrowDown';
      return to.left < from.left ? 'ArrowLeft' : 'ArrowRight';
    }, key);
  return {
    ...device,
    /** Selects these keys of the on-screen keyboard with the remote. */
    async tap(...faces: string[]) {
      for (const key of faces.map((face) => `KEY-${face}`)) {
        // The keyboard may still be loading or moving on to the next field, so wait until one of
        // its keys has the focus.
        await expect.poll(focus).toMatch(/^KEY-/);
        // Measure again after each press, because one arrow can cross a wide key or land in
        // another column.
        while ((await focus()) !== key) await press(await arrowTo(key));
        await press('Enter');
      }
    },
    // The values are in document order: MAIL, PASSWORD, NAME.
    texts: () => page.$$eval('input', (fields) => fields.map(({ value }) => value)),
    // The line also contains the label of the field and an invisible character after the text, so
    // tests look for a part of it.
    shown: () => page.locator('.set-keyboard .line').innerText(),
  };
}

test('a form can be filled in with the remote alone, field by field', async () => {
  const { testPage, press, focus, tap, texts, shown } = await openForm();
  await press('Enter');
  // Strings are spread into single letters, while .com is one key, which only exists for e-mail
  // addresses.
  await tap(...'al', '@', ...'ex', '.com');
  // While the keyboard is open, the rest of the client must see the field as focused.
  expect(await testPage.evaluate(({ currentFocusKeyRef }) => currentFocusKeyRef.current)).toBe(
    'MAIL',
  );
  await tap('✓');
  // No Enter is needed first: ✓ in the first field has already opened the keyboard for the
  // password.
  await tap(...'a', '⇧', 'B', '1', '#+=', '$');
  expect(await shown()).toContain('••••');
  await tap('👁');
  expect(await shown()).toContain('aB1$');
  await tap('✓');
  expect(await focus()).toBe('GO');
  expect(await texts()).toEqual(['al@ex.com', 'aB1$', '']);
});

test('a name starts with a capital, Back keeps the text, and the last key submits it', async () => {
  const { press, focus, tap, texts, takeRecords } = await openForm();
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await tap('I', 'd', 'a');
  await press('Escape');
  expect(await focus()).toBe('NAME');
  await press('Enter');
  // The caret moves from the end of Ida to before the a, so the delete key erases the d and Ia
  // remains.
  await tap('◀', '⌫', '✓');
  expect([await focus(), await texts(), await takeRecords()]).toEqual([
    'NAME',
    ['', '', 'Ia'],
    ['done'],
  ]);
});

test('a click moves the focus from the keyboard to another field or to a button', async () => {
  const { page, focus, tap, texts } = await openForm();
  await page.click('[data-focus-key=MAIL] input');
  await tap('a');
  await page.click('[data-focus-key=PASSWORD] input');
  await tap('b');
  await page.click('[data-focus-key=GO]');
  expect(await focus()).toBe('GO');
  expect(await texts()).toEqual(['a', 'b', '']);
});

test('the digit keys of the remote type digits, and the keyboard stays open', async () => {
  const { press, tap, texts, focus } = await openForm();
  await press('Enter');
  await tap('a');
  // These are key presses on the remote itself, so the focus stays on the key that was selected
  // last.
  await press('1', '2');
  expect([await focus(), await texts()]).toEqual(['KEY-a', ['a12', '', '']]);
});

test('a real keyboard continues the text that was begun with the remote', async () => {
  const { page, press, tap, texts, focus } = await openForm();
  await press('Enter');
  await tap('a');
  // The b closes the on-screen keyboard and is still typed; Backspace then only removes the c.
  await press('b', 'c', 'Backspace');
  expect(await page.locator('.set-keyboard').count()).toBe(0);
  expect(await texts()).toEqual(['ab', '', '']);
  await press('Enter');
  expect(await focus()).toBe('PASSWORD');
});

test('holding the delete key erases several characters', async () => {
  const { page, press, tap, texts } = await openForm();
  await press(...'abcdef', 'Escape', 'Enter');
  await tap('⌫');
  // Pressing a key down again without releasing it counts as holding it. The tap has erased the f,
  // and these three events erase e, d and c.
  for (const _ of 'cde') await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  expect(await texts()).toEqual(['ab', '', '']);
});

test('the keyboard closes when its field is removed, and the form gets the focus', async () => {
  const { testPage, press, focus } = await openForm();
  await press('Enter');
  // Wait for the open keyboard, so that the field is removed while it is in use.
  await expect.poll(focus).toBe('KEY-q');
  await testPage.evaluate(({ render, control }) => render(control('OTHER')));
  await expect.poll(focus).toBe('OTHER');
});

test('the page moves up until the field is visible, and moves back afterwards', async () => {
  const { page, press } = await openForm();
  await page.setViewportSize({ width: 960, height: 400 });
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  // Boxes of the field, the keyboard and the page, in this order. A keyboard that isn't displayed
  // yet counts as having its top at 0, so a field further down is not taken for visible.
  const edges = () =>
    page.evaluate(() =>
      ['input[placeholder=Name]', '.set-keyboard', '#root'].map(
        (one) => document.querySelector(one)?.getBoundingClientRect() ?? { top: 0, bottom: 0 },
      ),
    );
  const isSeen = async () => {
    const [field, keyboard] = await edges();
    return Boolean(field && keyboard && field.bottom < keyboard.top);
  };
  await expect.poll(isSeen).toBe(true);
  await press('Escape');
  await expect.poll(async () => (await edges())[2]?.top).toBe(0);
});

test('a keyboard that failed to load is loaded again at the next press', async () => {
  const { page, press, focus } = await openForm({ isMissing: true });
  // Start listening before the press, or the warning could be missed.
  const warning = page.waitForEvent('console', (line) => line.text().includes('cannot be loaded'));
  await press('Enter');
  await warning;
  await expect.poll(focus).toBe('MAIL');
  await page.unroute(/showKeyboard/);
  await press('Enter');
  await expect.poll(focus).toBe('KEY-q');
});

test('a dialog covers the keyboard, which can be used again afterwards', async () => {
  const { load, press, focus, tap, texts } = await openForm();
  await press('Enter');
  await tap('a');
  const dialog = await load<typeof import('../dialog')>('platform/dialog');
  await dialog.evaluate(({ showDialog }) => showDialog({ title: 'No connection' }));
  expect(await focus()).toBe('DIALOG-OK');
  await press('Enter');
  // The b goes into the same field, because moving the focus into a dialog doesn't close the
  // keyboard.
  await tap('b');
  expect(await texts()).toEqual(['ab', '', '']);
});

test('a single key switches between Arabic and Latin letters', async () => {
  const { page, press, tap, texts } = await openForm({ language: 'ar-AE', direction: 'rtl' });
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await tap(...'أمل', ' ', 'abc', 'x');
  const leftOf = async (part: string) =>
    (await page.locator(`.set-keyboard .line ${part}`).boundingBox())?.x ?? 0;
  // The caret has to be to the right of the Latin letter, which is at the left end of the Arabic text.
  expect(await leftOf('i')).toBeGreaterThan((await leftOf('span')) + 5);
  // In right-to-left text, ▶ moves the caret back, from behind the x to behind the space, which is
  // then erased.
  await tap('▶', '⌫');
  expect(await texts()).toEqual(['', '', 'أملx']);
});

test('one key adds marks to kana, and Shift types katakana', async () => {
  const { press, tap, texts } = await openForm({ language: 'ja-JP' });
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  // か becomes が in one step, and ほ becomes ぽ in two, by way of ぼ. The keys はまや and abc each turn
  // to the next page.
  await tap('か', '小ﾞﾟ', '⇧', 'ナ', 'はまや', 'ほ', '小ﾞﾟ', '小ﾞﾟ', 'abc', 'x');
  expect(await texts()).toEqual(['', '', 'がナぽx']);
});

test('browsers of devices use their own keyboard', async () => {
  const { press, page } = await openForm({ platform: 'tizen' });
  await press('Enter');
  // With the on-screen keyboard, a button would have the focus instead of the field.
  expect(await page.evaluate(() => document.activeElement?.tagName)).toBe('INPUT');
});
