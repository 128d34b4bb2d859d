import { expect, test } from 'vitest';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

const home = async (device: Television) => {
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  return device;
};

/** The control that has the focus, as a viewer sees it: there is one, in sight, in front. */
const lookAtFocus = ({ page }: Television) =>
  page.evaluate(() => {
    const element = document.activeElement;
    const key = element?.getAttribute('data-focus-key');
    // Videos that load and events that haven't begun have nothing to press, and perhaps a spare control.
    const controls = [...document.querySelectorAll('[data-focus-key]:not([data-focus-spare])')];
    const canHaveIt = (control: Element) =>
      control.checkVisibility({ visibilityProperty: true }) && !control.closest('[inert]');
    if (!controls.some(canHaveIt)) return 'one';
    if (!element || !key) return `nothing, but ${element?.outerHTML.slice(0, 100)}`;
    const dialog = [...document.querySelectorAll('dialog, [role=dialog]')].at(-1);
    if (dialog && !dialog.contains(element)) return `${key}, which is covered`;
    if (!element.checkVisibility({ visibilityProperty: true })) return `${key}, which is hidden`;
    const { left, right, top, bottom } = element.getBoundingClientRect();
    const isInSight = right > 0 && bottom > 0 && left < innerWidth && top < innerHeight;
    return isInSight ? 'one' : `${key}, which is out of sight`;
  });

/** Always the same keys for the same number, so that a failure can be seen again. */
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
  ['Home, its menu and what they lead to', [], 220],
  ['the language picker', toLanguagePicker, 80],
])(
  'whatever keys are pressed from %s, one control has the focus, in sight and in front',
  async (_, way, count) => {
    const device = await home(await turnOn());
    for (const key of way) {
      if (key.startsWith('[')) await device.page.waitForSelector(key);
      else await device.press(key);
    }
    const pressed: string[] = [];
    for (const key of randomKeys(20261222)) {
      if (pressed.length === count) break;
      // Neither may the client be left, nor started in another language.
      const isAsked = (await device.page.locator('dialog, [role=dialog]').count()) > 0;
      const next = isAsked && key === 'Enter' ? 'Escape' : key;
      await device.press(next);
      pressed.push(next);
      await expect
        .poll(() => lookAtFocus(device), {
          message: `after ${pressed.slice(-12).join(' ')}`,
        })
        .toBe('one');
    }
  },
  120_000,
);

test('the language picker closes on back, with the focus and the screen where they were', async () => {
  const { page, press, focus } = await home(await turnOn());
  for (const key of toLanguagePicker.slice(0, -2)) {
    if (key.startsWith('[')) await page.waitForSelector(key);
    else await press(key);
  }
  const places = () =>
    page.$$eval('[data-focus-key]', (controls) =>
      controls.map((control) => [
        control.getAttribute('data-focus-key'),
        JSON.stringify(control.getBoundingClientRect()),
      ]),
    );
  const before = await places();
  await press('Enter');
  await expect.poll(focus).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-en');
  await press('ArrowRight', 'Escape');
  await expect.poll(focus).toMatch(/^LANGUAGE_TOGGLE-/);
  expect(await places()).toEqual(before);
});
