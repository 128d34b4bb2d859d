import { expect, test } from 'vitest';
import { openScene } from '../../../test/scene';
import { withTelevision } from '../../../test/television';

withTelevision();

interface Options extends NonNullable<Parameters<typeof openScene>[0]> {
  locale?: string;
  /** Whether the keyboard cannot be loaded. */
  isMissing?: boolean;
}

/** A form, as on a set in some language. */
async function openForm({ locale = 'en_US', isMissing, ...options }: Options = {}) {
  const set = await openScene(options);
  const { page, press, focus } = set;
  if (isMissing) await page.route(/showKeyboard/, (route) => route.abort());
  const platform = await set.load<typeof import('../Platform')>('platform/Platform');
  await platform.evaluate(({ Platform }, locale) => Platform.setLocale(locale), locale);
  await set.scene.evaluate(({ draw, button, textInput, told }) => {
    const onSubmitEditing = () => told.push('done');
    draw(
      textInput({ focusKey: 'MAIL', forceFocus: true, keyboardType: 'email-address' }),
      textInput({ focusKey: 'PASSWORD', secureTextEntry: true }),
      button({ focusKey: 'GO', text: 'Go' }),
      textInput({ focusKey: 'NAME', placeholder: 'Name', onSubmitEditing }),
    );
  });
  /** The way from one key to another, as the viewer sees it. */
  const arrowTo = (key: string) =>
    page.evaluate((key) => {
      const boxOf = (key: string) => document.querySelector(key)?.getBoundingClientRect();
      const [from, to] = [boxOf(':focus'), boxOf(`[data-focus-key="${key}"]`)];
      if (!from || !to) throw new Error(`No ${key}`);
      if (to.bottom <= from.top) return 'ArrowUp';
      if (to.top >= from.bottom) return 'ArrowDown';
      return to.left < from.left ? 'ArrowLeft' : 'ArrowRight';
    }, key);
  return {
    ...set,
    /** Presses keys of the set's keyboard with the remote. */
    async tap(...faces: string[]) {
      for (const key of faces.map((face) => `KEY-${face}`)) {
        await expect.poll(focus).toMatch(/^KEY-/);
        while ((await focus()) !== key) await press(await arrowTo(key));
        await press('Enter');
      }
    },
    texts: () => page.$$eval('input', (fields) => fields.map(({ value }) => value)),
    shown: () => page.locator('.set-keyboard .line').innerText(),
  };
}

test('the remote alone fills in a form, from one field to the next', async () => {
  const { scene, press, focus, tap, texts, shown } = await openForm();
  await press('Enter');
  await tap(...'al', '@', ...'ex', '.com');
  // For the screen, the viewer has not left the field.
  expect(await scene.evaluate(({ currentFocusKeyRef }) => currentFocusKeyRef.current)).toBe('MAIL');
  await tap('✓');
  await tap(...'a', '⇧', 'B', '1', '#+=', '$');
  expect(await shown()).toContain('••••');
  await tap('👁');
  expect(await shown()).toContain('aB1$');
  await tap('✓');
  expect(await focus()).toBe('GO');
  expect(await texts()).toEqual(['al@ex.com', 'aB1$', '']);
});

test('a name begins with a capital; back keeps it, and done says that it is whole', async () => {
  const { press, focus, tap, texts, told } = await openForm();
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await tap('I', 'd', 'a');
  await press('Escape');
  expect(await focus()).toBe('NAME');
  await press('Enter');
  await tap('◀', '⌫', '✓');
  expect([await focus(), await texts(), await told()]).toEqual(['NAME', ['', '', 'Ia'], ['done']]);
});

test('a click leads from the keyboard to another field, and to a button', async () => {
  const { page, focus, tap, texts } = await openForm();
  await page.click('[data-focus-key=MAIL] input');
  await tap('a');
  await page.click('[data-focus-key=PASSWORD] input');
  await tap('b');
  await page.click('[data-focus-key=GO]');
  expect(await focus()).toBe('GO');
  expect(await texts()).toEqual(['a', 'b', '']);
});

test('the digits of the remote type, and the keyboard stays', async () => {
  const { press, tap, texts, focus } = await openForm();
  await press('Enter');
  await tap('a');
  await press('1', '2');
  expect([await focus(), await texts()]).toEqual(['KEY-a', ['a12', '', '']]);
});

test('a real keyboard goes on where the remote began', async () => {
  const { page, press, tap, texts, focus } = await openForm();
  await press('Enter');
  await tap('a');
  await press('b', 'c', 'Backspace');
  expect(await page.locator('.set-keyboard').count()).toBe(0);
  expect(await texts()).toEqual(['ab', '', '']);
  await press('Enter');
  expect(await focus()).toBe('PASSWORD');
});

test('erasing goes on while it is held', async () => {
  const { page, press, tap, texts } = await openForm();
  await press(...'abcdef', 'Escape', 'Enter');
  await tap('⌫');
  for (const _ of 'cde') await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  expect(await texts()).toEqual(['ab', '', '']);
});

test('the keyboard goes with its field, and leaves the focus to the form', async () => {
  const { scene, press, focus } = await openForm();
  await press('Enter');
  await expect.poll(focus).toBe('KEY-q');
  await scene.evaluate(({ draw, control }) => draw(control('OTHER')));
  await expect.poll(focus).toBe('OTHER');
});

test('the page makes room for the field, and comes back', async () => {
  const { page, press } = await openForm();
  await page.setViewportSize({ width: 960, height: 400 });
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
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

test('a keyboard that does not load comes with the next press', async () => {
  const { page, press, focus } = await openForm({ isMissing: true });
  const warning = page.waitForEvent('console', (line) => line.text().includes('cannot be loaded'));
  await press('Enter');
  await warning;
  await expect.poll(focus).toBe('MAIL');
  await page.unroute(/showKeyboard/);
  await press('Enter');
  await expect.poll(focus).toBe('KEY-q');
});

test('a dialog lies over the keyboard, and gives it back', async () => {
  const { load, press, focus, tap, texts } = await openForm();
  await press('Enter');
  await tap('a');
  const dialog = await load<typeof import('../dialog')>('platform/dialog');
  await dialog.evaluate(({ showDialog }) => showDialog({ title: 'No connection' }));
  expect(await focus()).toBe('DIALOG-OK');
  await press('Enter');
  await tap('b');
  expect(await texts()).toEqual(['ab', '', '']);
});

test('an Arabic name and a Latin word are one key apart', async () => {
  const { page, press, tap, texts } = await openForm({ locale: 'ar_AE', direction: 'rtl' });
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await tap(...'أمل', ' ', 'abc', 'x');
  const leftOf = async (part: string) =>
    (await page.locator(`.set-keyboard .line ${part}`).boundingBox())?.x ?? 0;
  // The next Latin letter comes to the right of the first, which is at the left end of the text.
  expect(await leftOf('i')).toBeGreaterThan((await leftOf('span')) + 5);
  await tap('▶', '⌫');
  expect(await texts()).toEqual(['', '', 'أملx']);
});

test('kana get their marks from a key of their own, and shift leads to the other alphabet', async () => {
  const { press, tap, texts } = await openForm({ locale: 'ja_JP' });
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await tap('か', '小ﾞﾟ', '⇧', 'ナ', 'はまや', 'ほ', '小ﾞﾟ', '小ﾞﾟ', 'abc', 'x');
  expect(await texts()).toEqual(['', '', 'がナぽx']);
});

test('the browsers of sets bring their own', async () => {
  const { press, page } = await openForm({ platform: 'tizen' });
  await press('Enter');
  expect(await page.evaluate(() => document.activeElement?.tagName)).toBe('INPUT');
});
