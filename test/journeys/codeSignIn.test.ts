import { expect, test } from 'vitest';
import { moveFocusTo } from '../playing';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('a guest signs in with the code that he enters on his telephone', async () => {
  const device = await turnOn({ realm: { profileConfiguration: { status: 'ALL' } } });
  const { page, press, focus, demo } = device;
  await page.waitForSelector('text=New films');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('SIDE_NAV_BAR-ACCOUNT', 'ArrowDown', device);
  expect(await page.locator('[data-focus-key=SIDE_NAV_BAR-SELECT_PROFILE]').count()).toBe(0);
  await press('Enter');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');

  // The language is there before anything has to be read, and does not lead away.
  await press('ArrowUp');
  expect(await focus()).toMatch(/^LANGUAGE_TOGGLE/);
  const restart = page.waitForEvent('load');
  await press('Enter');
  await expect.poll(focus).toMatch(/^LANGUAGE_TOGGLE_OVERLAY/);
  await press('ArrowRight', 'Enter');
  await restart;
  const asked = demo.world.log.entries.length;
  await page.waitForSelector('text=Mit E-Mail anmelden');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');

  // There and back, the code stays the same.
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

  const isHeard = ({ path, query }: { path: string; query: Record<string, string> }) =>
    path.includes('_pinLogin-') && Number(query.tt) > 0;
  await expect.poll(() => demo.world.log.entries.slice(asked).some(isHeard)).toBe(true);
  const { email, password } = demo.signIn;

  // What a wrong password led to is settled by the code.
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

test('the choice among many languages opens at the current one, and the arrows keep it in sight', async () => {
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
  const isInSight = () =>
    page.evaluate(() => {
      const { top = -1, bottom = 0 } = document.activeElement?.getBoundingClientRect() ?? {};
      return top >= 0 && bottom <= innerHeight;
    });
  await expect.poll(isInSight).toBe(true);
  await press('ArrowUp', 'ArrowUp', 'ArrowUp', 'ArrowUp', 'ArrowUp');
  await expect.poll(focus).toMatch(/-x[0-6]$/);
  await expect.poll(isInSight).toBe(true);
});
