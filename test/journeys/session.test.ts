import { expect, test } from 'vitest';
import { moveFocusTo, playTitle, turnOnAtRow, waitForPlayback } from '../playing';
import { setPreferences, signIn } from '../signIn';
import { setVisibility, type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** From now on the session's token counts as expired, and the client cannot renew it this time. */
function expire({ demo }: Television, status: number, delay = 0) {
  const times = status < 500 ? 1 : 2;
  demo.world.tokens.expireSessions();
  demo.world.faults.add({ path: '/api/v2/token/refresh', status, times, delay });
}

/** Whose session the set holds. */
const viewer = ({ page }: Television) =>
  page.evaluate(() => {
    const [, claims = ''] = (localStorage.getItem('authToken') ?? '').split('.');
    const { gue } = claims ? JSON.parse(atob(claims.replace(/-/g, '+').replace(/_/g, '/'))) : {};
    return gue ? 'a guest' : claims && 'an account';
  });

const message = ({ page }: Television) =>
  page.evaluate(() => document.querySelector('dialog')?.textContent);
const ENDED = /Your session has expired/;
/** Only into the menu: it is the client's return that asks the service. */
async function openMenu(device: Television) {
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await setVisibility(device, 'hidden');
  await setVisibility(device, 'visible');
}
const openGuide = ['ArrowLeft', 'ArrowDown', 'ArrowDown', 'Enter'];

async function home() {
  const device = await turnOn({ before: signIn });
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  // The keys that follow lead through the menu.
  await device.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-GUIDE]');
  return device;
}

async function film() {
  const device = await turnOnAtRow('new', signIn);
  await playTitle(device);
  return device;
}

test.each([
  ['on Home', home, openGuide],
  ['in the menu', home, openMenu],
  ['in the player', film, ['Escape']],
])('a session that ends %s leaves one message and what a guest may see', async (_, open, go) => {
  const device = await open();
  expire(device, 401);
  await (typeof go === 'function' ? go(device) : device.press(...go));
  await expect.poll(() => message(device)).toMatch(ENDED);
  // Checked in while the message is read.
  await expect.poll(() => viewer(device)).toBe('a guest');

  await device.press('Enter');
  await device.page.waitForSelector('text=New films');
  await expect.poll(device.focus).toContain('Home-');
  expect(await message(device)).toBeUndefined();
});

test('a question to the viewer whose session ends is not put to the next one', async () => {
  const device = await home();
  expire(device, 401, 2000);
  await device.press(...openGuide);
  await device.page.waitForSelector('text=New films', { state: 'hidden' });
  await device.press('Escape');
  await device.page.waitForSelector('text=New films');
  await device.press('Escape');
  expect(await message(device)).toMatch('Are you sure you want to exit?');
  await expect.poll(() => message(device)).toMatch(ENDED);
  expect(await device.page.locator('dialog').count()).toBe(1);
});

test('a session that cannot be renewed just now is still there for the next try', async () => {
  const device = await home();
  expire(device, 503);
  await device.press(...openGuide);
  await expect.poll(device.focus).toMatch(/^ERROR_BUTTON-tryAgain/);
  expect(await viewer(device)).toBe('an account');
  await device.press('Enter');
  await expect.poll(device.focus).not.toMatch(/^ERROR_BUTTON/);
  expect([await viewer(device), await message(device)]).toEqual(['an account', undefined]);
});

/** A session that the service refuses at the first request of a start. */
async function refusedSession(device: Television) {
  await signIn(device);
  const path = '/api/v2/realm-settings/realm/ktx.corvane';
  device.demo.world.faults.add({ path, status: 401, times: 1 });
  expire(device, 401);
}

test('a session that is refused at the first request ends with a word in the language of the set', async () => {
  const device = await turnOn({
    async before(device) {
      await refusedSession(device);
      await device.context.addInitScript(() => localStorage.setItem('SELECTED_LOCALE', 'de_DE'));
    },
  });
  await expect.poll(() => message(device)).toMatch(/Deine Sitzung ist abgelaufen/);
  await device.press('Enter');
  await expect.poll(device.focus).toContain('Home-');
  expect([await viewer(device), await message(device)]).toEqual(['a guest', undefined]);
});

test('a film that a link has opened comes before the word on the session that has ended', async () => {
  const link = encodeURIComponent('velmora://video/VOD_VIDEO/1001?action=play');
  const device = await turnOn({ path: `/?link=${link}`, before: refusedSession });
  await waitForPlayback(device);
  expect(await message(device)).toBeUndefined();
  await device.press('Escape');
  await expect.poll(() => message(device)).toMatch(ENDED);
});

test('the session of a viewer in another language ends with a word after the restart that this takes', async () => {
  const device = await turnOn({
    async before(device) {
      await signIn(device);
      setPreferences(device, { language: 'ar-AE' });
    },
  });
  await device.page.waitForSelector('[dir=rtl] [data-focus-key^=Home-]:focus');
  await device.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-GUIDE]');
  expire(device, 401);
  await device.press('ArrowRight', 'ArrowDown', 'ArrowDown', 'Enter');
  await device.page.waitForSelector('[dir=ltr] [data-focus-key^=Home-]');
  await expect.poll(() => message(device)).toMatch(ENDED);
});

test('a guest whose session ends comes in again unseen', async () => {
  const device = await turnOnAtRow('new');
  expire(device, 401);
  await playTitle(device);
  expect([await viewer(device), await message(device)]).toEqual(['a guest', undefined]);
});
