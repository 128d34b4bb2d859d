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
async function openMenu(set: Television) {
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', set);
  await setVisibility(set, 'hidden');
  await setVisibility(set, 'visible');
}
const openGuide = ['ArrowLeft', 'ArrowDown', 'ArrowDown', 'Enter'];

async function home() {
  const set = await turnOn({ before: signIn });
  await set.page.waitForSelector('text=New films');
  await set.page.waitForSelector('[data-focus-key]:focus');
  // The keys that follow lead through the menu.
  await set.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-GUIDE]');
  return set;
}

async function film() {
  const set = await turnOnAtRow('new', signIn);
  await playTitle(set);
  return set;
}

test.each([
  ['on Home', home, openGuide],
  ['in the menu', home, openMenu],
  ['in the player', film, ['Escape']],
])('a session that ends %s leaves one message and what a guest may see', async (_, open, go) => {
  const set = await open();
  expire(set, 401);
  await (typeof go === 'function' ? go(set) : set.press(...go));
  await expect.poll(() => message(set)).toMatch(ENDED);
  // Checked in while the message is read.
  await expect.poll(() => viewer(set)).toBe('a guest');

  await set.press('Enter');
  await set.page.waitForSelector('text=New films');
  await expect.poll(set.focus).toContain('Home-');
  expect(await message(set)).toBeUndefined();
});

test('a question to the viewer whose session ends is not put to the next one', async () => {
  const set = await home();
  expire(set, 401, 2000);
  await set.press(...openGuide);
  await set.page.waitForSelector('text=New films', { state: 'hidden' });
  await set.press('Escape');
  await set.page.waitForSelector('text=New films');
  await set.press('Escape');
  expect(await message(set)).toMatch('Are you sure you want to exit?');
  await expect.poll(() => message(set)).toMatch(ENDED);
  expect(await set.page.locator('dialog').count()).toBe(1);
});

test('a session that cannot be renewed just now is still there for the next try', async () => {
  const set = await home();
  expire(set, 503);
  await set.press(...openGuide);
  await expect.poll(set.focus).toMatch(/^ERROR_BUTTON-tryAgain/);
  expect(await viewer(set)).toBe('an account');
  await set.press('Enter');
  await expect.poll(set.focus).not.toMatch(/^ERROR_BUTTON/);
  expect([await viewer(set), await message(set)]).toEqual(['an account', undefined]);
});

/** A session that the service refuses at the first request of a start. */
async function refusedSession(set: Television) {
  await signIn(set);
  const path = '/api/v2/realm-settings/realm/ktx.corvane';
  set.demo.world.faults.add({ path, status: 401, times: 1 });
  expire(set, 401);
}

test('a session that is refused at the first request ends with a word in the language of the set', async () => {
  const set = await turnOn({
    async before(set) {
      await refusedSession(set);
      await set.context.addInitScript(() => localStorage.setItem('SELECTED_LOCALE', 'de_DE'));
    },
  });
  await expect.poll(() => message(set)).toMatch(/Deine Sitzung ist abgelaufen/);
  await set.press('Enter');
  await expect.poll(set.focus).toContain('Home-');
  expect([await viewer(set), await message(set)]).toEqual(['a guest', undefined]);
});

test('a film that a link has opened comes before the word on the session that has ended', async () => {
  const link = encodeURIComponent('velmora://video/VOD_VIDEO/1001?action=play');
  const set = await turnOn({ path: `/?link=${link}`, before: refusedSession });
  await waitForPlayback(set);
  expect(await message(set)).toBeUndefined();
  await set.press('Escape');
  await expect.poll(() => message(set)).toMatch(ENDED);
});

test('the session of a viewer in another language ends with a word after the restart that this takes', async () => {
  const set = await turnOn({
    async before(set) {
      await signIn(set);
      setPreferences(set, { language: 'ar-AE' });
    },
  });
  await set.page.waitForSelector('[dir=rtl] [data-focus-key^=Home-]:focus');
  await set.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-GUIDE]');
  expire(set, 401);
  await set.press('ArrowRight', 'ArrowDown', 'ArrowDown', 'Enter');
  await set.page.waitForSelector('[dir=ltr] [data-focus-key^=Home-]');
  await expect.poll(() => message(set)).toMatch(ENDED);
});

test('a guest whose session ends comes in again unseen', async () => {
  const set = await turnOnAtRow('new');
  expire(set, 401);
  await playTitle(set);
  expect([await viewer(set), await message(set)]).toEqual(['a guest', undefined]);
});
