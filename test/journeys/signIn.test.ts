import { expect, test } from 'vitest';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('after a wrong password, the viewer requests a new one and does not enter the email again', async () => {
  const device = await turnOn({
    realm: { fullGuestAccess: 'DISALLOWED', allowGuestSchedule: false },
  });
  const { page, press, focus, demo } = device;
  const { email, password } = demo.signIn;

  async function openForm() {
    await expect.poll(focus).toBe('WELCOME_SCREEN_LOGIN_BUTTON');
    await press('Enter');
    await page.waitForSelector('text=Sign in with Email');
    await press('ArrowDown');
    await expect.poll(focus).toBe('LOGIN_PAGE_EMAIL');
  }
  /** Fills in the fields from the focused one on, and submits the form. */
  async function submit(...texts: string[]) {
    for (const text of texts) {
      await page.keyboard.type(text);
      await press('Enter');
    }
    await press('Enter');
  }

  await openForm();
  await submit(email, 'wrong');
  expect(await page.textContent('dialog')).toContain("we can't find an account");
  await press('Enter');

  await openForm();
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await page.waitForSelector('[data-focus-key=FORGOT_PASSWORD_SUBMIT]');
  await press('ArrowDown', 'Enter');
  expect(await page.textContent('dialog')).toContain("We've emailed you");
  await press('Enter');

  await expect.poll(focus).toBe('LOGIN_PAGE_EMAIL');
  await press('ArrowDown');
  await submit(password);
  await page.waitForSelector('text=New films');
});
