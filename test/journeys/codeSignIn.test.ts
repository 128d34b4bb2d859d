import { expect, test } from 'vitest';
import { moveFocusTo } from '../playing';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('a guest signs in by entering a code on a phone', async () => {
  const device = await turnOn({ realm: { profileConfiguration: { status: 'ALL' } } });
  const { page, press, focus, demo } = device;
  await page.waitForSelector('text=New films');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('SIDE_NAV_BAR-ACCOUNT', 'ArrowDown', device);
  expect(await page.locator('[data-focus-key=SIDE_NAV_BAR-SELECT_PROFILE]').count()).toBe(0);
  await press('Enter');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');

  // Select another language. The client restarts, and must return to the same screen.
  await press('ArrowUp');
  expect(await focus()).toMatch(/^LANGUAGE_TOGGLE/);
  const restart = page.waitForEvent('load');
  await press('Enter');
  await expect.poll(focus).toMatch(/^LANGUAGE_TOGGLE_OVERLAY/);
  await press('ArrowRight', 'Enter');
  await restart;
  const requestCount = demo.world.log.entries.length;
  await page.waitForSelector('text=Mit E-Mail anmelden');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');

  // Leave the screen with the code and return to it. The code must stay the same.
  const code = () => page.getByTestId('pin').textContent();
  await expect.poll(code).toMatch(/^\d{6}$/);
  const pin = (await code()) ?? '';
  await press('ArrowUp');
  expect(await focus()).toMatch(/^LANGUAGE_TOGGLE/);
  await press('ArrowDown');
  expect(await focus()).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');
  await press('ArrowDown');
  await expect.poll(focus).toBe('LOGIN_PAGE_EMAIL');
  await press('Escape');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');
  expect(await code()).toBe(pin);

  const isWaitingForCode = ({ path, query }: { path: string; query: Record<string, string> }) =>
    path.includes('_pinLogin-') && Number(query.tt) > 0;
  await expect
    .poll(() => demo.world.log.entries.slice(requestCount).some(isWaitingForCode))
    .toBe(true);
  const { email, password } = demo.signIn;

  // Enter a wrong password. Signing in with the code must close the error message.
  await press('ArrowDown');
  await expect.poll(focus).toBe('LOGIN_PAGE_EMAIL');
  for (const text of [email, 'wrong']) {
    await page.keyboard.type(text);
    await press('Enter');
  }
  await press('Enter');
  await expect.poll(focus).toBe('DIALOG-OK');
  const body = new URLSearchParams({ pin, email, password });
  await fetch(`${demo.address}/activate`, { method: 'POST', body });
  await page.waitForSelector('text=Dein Fernseher wird aktiviert');
  await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
});

test('a long list of languages opens at the current one, and scrolls with the focus', async () => {
  const others = Array.from({ length: 40 }, (_, index) => ({
    language: `x${index}`,
    region: 'FR',
  }));
  const device = await turnOn({
    realm: { realmLanguages: [...others, { language: 'en', region: 'US' }] },
  });
  const { page, press, focus } = device;
  await page.waitForSelector('text=New films');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('SIDE_NAV_BAR-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');
  await press('ArrowUp', 'Enter');
  await expect.poll(focus).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-en');
  const isFocusVisible = () =>
    page.evaluate(() => {
      const { top = -1, bottom = 0 } = document.activeElement?.getBoundingClientRect() ?? {};
      return top >= 0 && bottom <= innerHeight;
    });
  await expect.poll(isFocusVisible).toBe(true);
  await press('ArrowUp', 'ArrowUp', 'ArrowUp', 'ArrowUp', 'ArrowUp');
  await expect.poll(focus).toMatch(/-x[0-6]$/);
  await expect.poll(isFocusVisible).toBe(true);
});

test('in Arabic, all digits of the code have the same distance', async () => {
  const device = await turnOn({ locale: 'ar' });
  const { page, press } = device;
  await page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowRight', device);
  await moveFocusTo('SIDE_NAV_BAR-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await page.getByTestId('pin').waitFor();
  const distances = await page.getByTestId('pin').evaluate(({ children }) => {
    const boxes = Array.from(children, (digit) => digit.getBoundingClientRect());
    return boxes.slice(1).map(({ left }, index) => Math.round(left - (boxes[index]?.right ?? 0)));
  });
  expect(distances[0]).toBeGreaterThan(0);
  expect(new Set(distances).size).toBe(1);
});
