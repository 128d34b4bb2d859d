import { expect, test } from 'vitest';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

const waitForHome = async (device: Television) => {
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  return device;
};

/** Returns "visible" if the focus is on a visible control that no dialog covers, else what is wrong. */
const checkFocus = ({ page }: Television) =>
  page.evaluate(() => {
    const element = document.activeElement;
    const key = element?.getAttribute('data-focus-key');
    // Accept screens without controls, such as a loading video. They may have an invisible spare control.
    const controls = [...document.querySelectorAll('[data-focus-key]:not([data-focus-spare])')];
    const canHaveFocus = (control: Element) =>
      control.checkVisibility({ visibilityProperty: true }) && !control.closest('[inert]');
    if (!controls.some(canHaveFocus)) return 'visible';
    if (!element || !key) return `no control, but ${element?.outerHTML.slice(0, 100)}`;
    const dialog = [...document.querySelectorAll('dialog, [role=dialog]')].at(-1);
    if (dialog && !dialog.contains(element)) return `${key}, which is covered`;
    if (!element.checkVisibility({ visibilityProperty: true })) return `${key}, which is hidden`;
    const { left, right, top, bottom } = element.getBoundingClientRect();
    const isOnScreen = right > 0 && bottom > 0 && left < innerWidth && top < innerHeight;
    return isOnScreen ? 'visible' : `${key}, which is outside of the screen`;
  });

/** Yields random keys. The same seed yields the same keys, so that a failure can be reproduced. */
function* randomKeys(seed: number) {
  const keys = [
    ...Array(6).fill('ArrowRight'),
    ...Array(4).fill('ArrowLeft'),
    ...Array(5).fill('ArrowDown'),
    ...Array(4).fill('ArrowUp'),
    ...Array(3).fill('Enter'),
    ...Array(2).fill('Escape'),
  ];
  let state = seed;
  while (true) {
    state = (state * 48271) % 2147483647;
    yield keys[state % keys.length] as string;
  }
}

const toLanguagePicker = [
  'ArrowLeft',
  ...Array(14).fill('ArrowDown'),
  'Enter',
  '[data-focus-key^=LANGUAGE_TOGGLE-]',
  'ArrowUp',
  'Enter',
  '[data-focus-key^=LANGUAGE_TOGGLE_OVERLAY]:focus',
];

test.each([
  ['Home', [], 220],
  ['the language picker', toLanguagePicker, 80],
])(
  'after any key presses from %s on, a visible control has the focus',
  async (_, way, count) => {
    const device = await waitForHome(await turnOn());
    for (const key of way) {
      if (key.startsWith('[')) await device.page.waitForSelector(key);
      else await device.press(key);
    }
    const pressed: string[] = [];
    for (const key of randomKeys(20261222)) {
      if (pressed.length === count) break;
      // Cancel dialogs instead of confirming them: that would exit the client or restart it.
      const hasDialog = (await device.page.locator('dialog, [role=dialog]').count()) > 0;
      const next = hasDialog && key === 'Enter' ? 'Escape' : key;
      await device.press(next);
      pressed.push(next);
      await expect
        .poll(() => checkFocus(device), {
          message: `after ${pressed.slice(-12).join(' ')}`,
        })
        .toBe('visible');
    }
  },
  120_000,
);

test('the back key closes the language picker, and the focus and the layout are as before', async () => {
  const { page, press, focus } = await waitForHome(await turnOn());
  for (const key of toLanguagePicker.slice(0, -2)) {
    if (key.startsWith('[')) await page.waitForSelector(key);
    else await press(key);
  }
  const getLayout = () =>
    page.$$eval('[data-focus-key]', (controls) =>
      controls.map((control) => [
        control.getAttribute('data-focus-key'),
        JSON.stringify(control.getBoundingClientRect()),
      ]),
    );
  const before = await getLayout();
  await press('Enter');
  await expect.poll(focus).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-en');
  await press('ArrowRight', 'Escape');
  await expect.poll(focus).toMatch(/^LANGUAGE_TOGGLE-/);
  expect(await getLayout()).toEqual(before);
});
