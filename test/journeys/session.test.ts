import { expect, test } from 'vitest';
import { moveFocusTo, playTitle, turnOnAtRow, waitForPlayback } from '../playing';
import { setPreferences, signIn } from '../signIn';
import { setVisibility, type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** Expires the session's tokens, and makes the next refresh fail with this status. */
function expireSession({ demo }: Television, status: number, delay = 0) {
  const times = status < 500 ? 1 : 2;
  demo.world.tokens.expireSessions();
  demo.world.faults.add({ path: '/api/v2/token/refresh', status, times, delay });
}

/** Returns to whom the stored session belongs: "a guest", "an account", or an empty text if none. */
const sessionOwner = ({ page }: Television) =>
  page.evaluate(() => {
    const [, claims = ''] = (localStorage.getItem('authToken') ?? '').split('.');
    const { gue } = claims ? JSON.parse(atob(claims.replace(/-/g, '+').replace(/_/g, '/'))) : {};
    return gue ? 'a guest' : claims && 'an account';
  });

const message = ({ page }: Television) =>
  page.evaluate(() => document.querySelector('dialog')?.textContent);
const ENDED = /Your session has expired/;
/** Moves the focus to the menu, leaves the client and returns. The client then sends requests. */
async function openMenu(device: Television) {
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await setVisibility(device, 'hidden');
  await setVisibility(device, 'visible');
}
const openGuide = ['ArrowLeft', 'ArrowDown', 'ArrowDown', 'Enter'];

async function openHome() {
  const device = await turnOn({ before: signIn });
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  // Wait for the tabs, because the tests then press keys in the menu.
  await device.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-GUIDE]');
  return device;
}

async function playFilm() {
  const device = await turnOnAtRow('new', signIn);
  await playTitle(device);
  return device;
}

test.each([
  ['on Home', openHome, openGuide],
  ['in the menu', openHome, openMenu],
  ['in the player', playFilm, ['Escape']],
])(
  'after a session has ended %s, one message is displayed, and then Home for guests',
  async (_, open, go) => {
    const device = await open();
    expireSession(device, 401);
    await (typeof go === 'function' ? go(device) : device.press(...go));
    await expect.poll(() => message(device)).toMatch(ENDED);
    // The client starts a session for a guest while the message is displayed.
    await expect.poll(() => sessionOwner(device)).toBe('a guest');

    await device.press('Enter');
    await device.page.waitForSelector('text=New films');
    await expect.poll(device.focus).toContain('Home-');
    expect(await message(device)).toBeUndefined();
  },
);

test('a dialog is closed when the session of its viewer ends', async () => {
  const device = await openHome();
  expireSession(device, 401, 2000);
  await device.press(...openGuide);
  await device.page.waitForSelector('text=New films', { state: 'hidden' });
  await device.press('Escape');
  await device.page.waitForSelector('text=New films');
  await device.press('Escape');
  expect(await message(device)).toMatch('Are you sure you want to exit?');
  await expect.poll(() => message(device)).toMatch(ENDED);
  expect(await device.page.locator('dialog').count()).toBe(1);
});

test('a session is kept if its tokens cannot be refreshed because of a server error', async () => {
  const device = await openHome();
  expireSession(device, 503);
  await device.press(...openGuide);
  await expect.poll(device.focus).toMatch(/^ERROR_BUTTON-tryAgain/);
  expect(await sessionOwner(device)).toBe('an account');
  await device.press('Enter');
  await expect.poll(device.focus).not.toMatch(/^ERROR_BUTTON/);
  expect([await sessionOwner(device), await message(device)]).toEqual(['an account', undefined]);
});

/** Signs in with a session that the service rejects at the first request of the client. */
async function signInWithRejectedSession(device: Television) {
  await signIn(device);
  const path = '/api/v2/realm-settings/realm/ktx.corvane';
  device.demo.world.faults.add({ path, status: 401, times: 1 });
  expireSession(device, 401);
}

test('if the first request rejects the session, the message is in the language of the device', async () => {
  const device = await turnOn({
    async before(device) {
      await signInWithRejectedSession(device);
      await device.context.addInitScript(() => localStorage.setItem('SELECTED_LOCALE', 'de_DE'));
    },
  });
  await expect.poll(() => message(device)).toMatch(/Deine Sitzung ist abgelaufen/);
  await device.press('Enter');
  await expect.poll(device.focus).toContain('Home-');
  expect([await sessionOwner(device), await message(device)]).toEqual(['a guest', undefined]);
});

test('the message about an ended session waits until the film of a link is closed', async () => {
  const link = encodeURIComponent('velmora://video/VOD_VIDEO/1001?action=play');
  const device = await turnOn({ path: `/?link=${link}`, before: signInWithRejectedSession });
  await waitForPlayback(device);
  expect(await message(device)).toBeUndefined();
  await device.press('Escape');
  await expect.poll(() => message(device)).toMatch(ENDED);
});

test('if the end of a session changes the text direction, the message appears after the restart', async () => {
  const device = await turnOn({
    async before(device) {
      await signIn(device);
      setPreferences(device, { language: 'ar-AE' });
    },
  });
  await device.page.waitForSelector('[dir=rtl] [data-focus-key^=Home-]:focus');
  await device.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-GUIDE]');
  expireSession(device, 401);
  await device.press('ArrowRight', 'ArrowDown', 'ArrowDown', 'Enter');
  await device.page.waitForSelector('[dir=ltr] [data-focus-key^=Home-]');
  await expect.poll(() => message(device)).toMatch(ENDED);
});

test('a guest whose session ends gets a new one without a message', async () => {
  const device = await turnOnAtRow('new');
  expireSession(device, 401);
  await playTitle(device);
  expect([await sessionOwner(device), await message(device)]).toEqual(['a guest', undefined]);
});
