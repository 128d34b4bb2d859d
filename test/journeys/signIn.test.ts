import { expect, test } from 'vitest';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('a wrong password leads back to where the viewer was, the right one to Home', async () => {
  const set = await turnOn({ realm: { fullGuestAccess: 'DISALLOWED', allowGuestSchedule: false } });
  const { page, press, focus, demo } = set;
  const { email, password } = demo.signIn;

  async function signIn(secret: string) {
    await expect.poll(focus, { timeout: 30_000 }).toBe('WELCOME_SCREEN_LOGIN_BUTTON');
    await press('Enter');
    await page.waitForSelector('text=Sign in with Email');
    await press('ArrowDown');
    await expect.poll(focus).toBe('LOGIN_PAGE_EMAIL');
    for (const text of [email, secret]) {
      await page.keyboard.type(text);
      await press('Enter');
    }
    await press('Enter');
  }

  await signIn('wrong');
  expect(await page.textContent('dialog')).toContain("we can't find an account");
  await press('Enter');

  await signIn(password);
  await page.waitForSelector('text=New films');
});
