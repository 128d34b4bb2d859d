import { expect, test } from 'vitest';
import { accountsOf, deleteAccount } from '../../demo/people/accounts';
import { moveFocusTo, waitForPlayback } from '../playing';
import { getAccount, setPreferences, signIn } from '../signIn';
import { restartFromHome, type Television, turnOn, withTelevision } from '../television';

withTelevision();

const realm = { profileConfiguration: { status: 'ALL' } };

/** Opens the choice of profiles, with the focus on the first one. */
async function openProfiles() {
  const device = await turnOn({ realm, before: signIn });
  await expect.poll(device.focus).toMatch(/^SELECT_PROFILE/);
  return device;
}

/** Selects the profile with this name, and waits for Home. */
async function selectProfile(name: string, device: Television) {
  const [profile] = [...accountsOf(device.demo).values()]
    .flatMap((account) => account.profiles)
    .filter(({ displayName }) => displayName === name);
  await moveFocusTo(profile?.profileId ?? '', 'ArrowRight', device);
  await device.press('Enter');
  await expect.poll(device.focus).toMatch(/^Home-/);
}

const openMenu = (device: Television) => moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);

const message = ({ page }: Television) =>
  page.evaluate(() => document.querySelector('dialog')?.textContent);

/** Signs in with the code that the device displays, as the viewer does on a phone. */
async function enterCode(email: string, { page, demo }: Television) {
  // Wait until the client listens for the result, as it does long before a viewer has entered the code.
  const isListening = page.waitForRequest(/pinLogin.*tt=[1-9]/);
  const code = await page.waitForResponse('**/api/v3/token/alt/pin');
  const { pin } = await code.json();
  await isListening;
  const body = new URLSearchParams({ pin, email, password: demo.signIn.password });
  await fetch(`${demo.address}/activate`, { method: 'POST', body });
}

test('after signing out, another account sees no names and texts of the previous one', async () => {
  const device = await openProfiles();
  const { page, press, focus } = device;
  await selectProfile('Theo', device);
  await openMenu(device);
  await page.getByText('TV-Programm').waitFor();
  await moveFocusTo('SELECT_PROFILE', 'ArrowDown', device);
  const { faults, log } = device.demo.world;
  faults.add({ path: '/api/v1/profile', delay: 6000, times: 1 });
  await press('Enter');
  await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
  await moveFocusTo('LOGOUT', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toMatch(/^Home-/);
  await openMenu(device);
  await page.getByText('TV guide').waitFor();

  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  const entered = enterCode(device.demo.signIn.withPin.email, device);
  await press('Enter');
  await entered;
  await page.getByText('Kofi').waitFor();
  const answers = () => log.requestsTo('/api/v1/profile').map(({ status }) => status);
  await expect.poll(answers).not.toContain(undefined);
  expect(await page.getByText('Theo').count()).toBe(0);
  await selectProfile('Kofi', device);
});

const LINK = '#link=velmora://video/VOD_VIDEO/1001';

test.each([
  [
    'after a restart',
    (device: Television) => {
      const path = '/api/v2/realm-settings/realm/ktx.corvane';
      device.demo.world.faults.add({ path, status: 401, times: 1 });
      return restartFromHome(device, LINK);
    },
  ],
  [
    'when the link is opened',
    ({ page }: Television) =>
      page.evaluate((link) => {
        location.hash = link;
      }, LINK),
  ],
])(
  'if the session has changed to another profile %s, the link waits for the choice of a profile',
  async (_, open) => {
    const device = await openProfiles();
    await selectProfile('Mila', device);
    // Select Robin, as if on another device with the same session.
    const account = getAccount(device);
    const robin = account.profiles.find(({ displayName }) => displayName === 'Robin');
    for (const sid of account.profileBySession.keys())
      if (robin) account.profileBySession.set(sid, robin);
    device.demo.world.tokens.expireSessions();
    await open(device);
    await expect.poll(device.focus).toMatch(/^SELECT_PROFILE/);
    expect(await message(device)).toBeUndefined();
    await moveFocusTo(robin?.profileId ?? '', 'ArrowRight', device);
    await device.press('Enter');
    await device.page.waitForSelector('[data-focus-key^=PLAYER]:focus');
  },
);

test.each([
  ['during the start', 1],
  ['while Home is open', 4],
])('if the settings arrive late (%s), an adult still has to enter the PIN', async (_, times) => {
  const device = await turnOn({
    realm,
    async before(device) {
      await signIn(device, device.demo.signIn.withPin.email);
      device.demo.world.faults.add({ path: '/api/v2/realm-settings/*', status: 500, times });
    },
  });
  await expect.poll(device.focus).toMatch(/^SELECT_PROFILE/);
  await device.press('Enter');
  await expect.poll(device.focus).toBe('PIN_INPUT1');
});

test.each([
  ['at once', 0],
  ['while the profiles are displayed', 3000],
])(
  'after a restart for Arabic texts that arrive %s, the viewer still has to select a profile',
  async (_, delay) => {
    const device = await openProfiles();
    await selectProfile('Robin', device);
    const robin = getAccount(device).profiles.find(({ displayName }) => displayName === 'Robin');
    if (robin) robin.preferences = { ...robin.preferences, language: 'ar_AE' };
    // Don't delay the first request for texts, which is for the language of the device.
    device.demo.world.faults.add({ path: '/api/v2/label', delay: 0, times: 1 });
    device.demo.world.faults.add({ path: '/api/v2/label', delay });
    await device.page.reload();
    await device.page.waitForSelector('[dir=rtl] [data-focus-key]:focus');
    expect(await device.focus()).toMatch(/^SELECT_PROFILE/);
  },
);

async function openEditor(device: Television) {
  await device.press('ArrowUp', 'Enter');
  await expect.poll(device.focus).toMatch(/^PROFILE_OPTION/);
}

test.each([
  [
    'on Home',
    (device: Television) => selectProfile('Robin', device),
    ['ArrowLeft', 'ArrowDown', 'ArrowDown'],
  ],
  ['in the choice of profiles', () => {}, []],
  ['in the editor', openEditor, ['ArrowRight']],
])(
  'if the account was deleted, the viewer gets one message %s, and then Home for guests',
  async (_, go, keys) => {
    const device = await openProfiles();
    await go(device);
    deleteAccount(device.demo, getAccount(device));
    await device.press(...keys, 'Enter');
    await expect.poll(() => message(device)).toMatch(/Your session has expired/);
    await device.press('Enter');
    await expect.poll(device.focus).toMatch(/^Home-/);
    expect(await message(device)).toBeUndefined();
  },
);

test.each([
  ['late', { delay: 4000 }],
  ['at the third attempt', { status: 503, times: 2 }],
])('a language that is loaded %s applies to Home, the menu and the titles', async (_, fault) => {
  const device = await turnOn({
    async before(device) {
      await signIn(device);
      setPreferences(device, { language: 'de-DE' });
      device.demo.world.faults.add({ path: '/api/v2/user/preferences', ...fault });
    },
  });
  const titles = () => device.demo.world.log.requestsTo('/api/v4/content/home');
  const languages = () => titles().map(({ headers }) => headers['accept-language']);
  await expect.poll(languages).toEqual(['en-US', 'de-DE']);
  await expect.poll(device.focus).toMatch(/^Home-/);
  await openMenu(device);
  await device.page.getByText('TV-Programm').waitFor();
});

test('a selected language is kept, although the service still sends the previous one after the restart', async () => {
  const path = '/api/v2/user/preferences';
  const device = await turnOn({
    async before(device) {
      await signIn(device);
      const body = { language: 'en-US' };
      device.demo.world.faults.add({ method: 'GET', path, status: 200, body });
    },
  });
  const { page, press, focus } = device;
  await expect.poll(focus).toMatch(/^Home-/);
  await openMenu(device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-HISTORY');
  await moveFocusTo('-LANGUAGE_TOGGLE', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toBe('LANGUAGE_TOGGLE_OVERLAY_LANGUAGE_ICON-en');
  const loaded = page.waitForResponse(
    (response) => response.request().method() === 'GET' && response.url().includes(path),
  );
  await press('ArrowRight', 'Enter');
  await loaded;
  await expect.poll(focus).toMatch(/^Home-/);
  await openMenu(device);
  await page.getByText('TV-Programm').waitFor();
});

test('"Try again" on Home also requests the language of the viewer again', async () => {
  const device = await turnOn({
    async before(device) {
      await signIn(device);
      setPreferences(device, { language: 'de-DE' });
      device.demo.world.faults.add({ path: '/api/v2/user/preferences', status: 503 });
      device.demo.world.faults.add({ path: '/api/v4/content/home', status: 503 });
    },
  });
  await expect.poll(device.focus).toMatch(/tryAgain/);
  device.demo.world.faults.clear();
  await device.press('Enter');
  await device.page.getByText('Weiterschauen').waitFor();
});

test('titles, menu and texts are in the same language after a quick change of the profile', async () => {
  const device = await openProfiles();
  const { faults, log } = device.demo.world;
  faults.add({ path: '/api/v2/label', delay: 5000, times: 1 });
  await selectProfile('Theo', device);
  await openMenu(device);
  await moveFocusTo('SELECT_PROFILE', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(device.focus).toMatch(/^SELECT_PROFILE/);
  await selectProfile('Robin', device);
  const paths = ['/api/v2/label', '/api/v4/content/home', '/api/v2/navigation/menu/TV'];
  const languages = () =>
    paths.map((path) => log.requestsTo(path).at(-1)?.headers['accept-language']);
  await expect.poll(languages).toEqual(['en-US', 'en-US', 'en-US']);
});

/** Starts the client with the link of a film, for an account whose language is Arabic. */
const openLinkInArabic = (before?: (device: Television) => void) =>
  turnOn({
    path: `/?link=${encodeURIComponent('velmora://video/VOD_VIDEO/1001')}`,
    async before(device) {
      await signIn(device);
      setPreferences(device, { language: 'ar-AE' });
      before?.(device);
    },
  });

test("a link still opens after the restart that the account's language takes", async () => {
  const device = await openLinkInArabic();
  await device.page.waitForSelector('[dir=rtl] [data-testid=root]');
  await device.page.waitForSelector('[data-focus-key^=PLAYER]:focus');
});

test('late texts of a right-to-left language do not interrupt the film of a link', async () => {
  const device = await openLinkInArabic(({ demo }) => {
    demo.world.faults.add({ path: '/api/v2/label', delay: 0, times: 1 });
    demo.world.faults.add({ path: '/api/v2/label', delay: 4000, times: 1 });
  });
  await device.page.waitForSelector('[lang^=ar]');
  await waitForPlayback(device);
  await device.press('Escape');
  await device.page.waitForSelector('[dir=rtl] [data-focus-key^=Home-]:focus');
});

test.each([
  ['to a film', 'androidtv', 1001, 'PLAYER'],
  ['to a film', 'webos', 1001, 'PLAYER'],
  ['to a film that needs a plan', 'webos', 1102, 'LICENSES'],
] as const)(
  'a link %s opens after the adult who watched last has entered the PIN (%s)',
  async (_, platform, id, key) => {
    const device = await turnOn({
      platform,
      realm,
      before: (device) => signIn(device, device.demo.signIn.withPin.email),
    });
    const { page, press, focus } = device;
    async function enterPin() {
      await expect.poll(focus).toMatch(/^SELECT_PROFILE-.*-0$/);
      await press('Enter');
      await expect.poll(focus).toBe('PIN_INPUT1');
      await page.keyboard.type('2468');
      await press('Enter');
    }
    await enterPin();
    await expect.poll(focus).toMatch(/^Home-/);
    await page.evaluate((link) => {
      history.replaceState(null, '', link);
      location.reload();
    }, `#link=velmora://video/VOD_VIDEO/${id}`);
    await enterPin();
    await expect.poll(focus).toContain(key);
    await press('Escape');
    await expect.poll(focus).toMatch(/^Home-/);
  },
);

test.each([
  ['', 'en_US'],
  [', and after a restart for its language', 'ar_AE'],
])(
  'the plans for a title on the page of a linked film open after the choice of a profile%s',
  async (_, language) => {
    const device = await openProfiles();
    const { page, press, focus } = device;
    await selectProfile('Robin', device);
    const robin = getAccount(device).profiles.find(({ displayName }) => displayName === 'Robin');
    await page.evaluate((link) => {
      history.replaceState(null, '', link);
      location.reload();
    }, '#link=velmora://video/VOD_VIDEO/1002?action=display');
    await expect.poll(focus).toMatch(/-play$/);
    await moveFocusTo('VIDEO_LIST', 'ArrowDown', device);
    await moveFocusTo('-1802-', 'ArrowRight', device);
    await press('Enter');
    await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
    if (robin) robin.preferences = { ...robin.preferences, language };
    await press('Enter');
    await expect.poll(focus).toContain('LICENSES');
  },
);
