import { expect, test } from 'vitest';
import { accountsOf, deleteAccount } from '../../demo/people/accounts';
import { moveFocusTo, waitForPlayback } from '../playing';
import { getAccount, setPreferences, signIn } from '../signIn';
import { restartFromHome, type Television, turnOn, withTelevision } from '../television';

withTelevision();

const realm = { profileConfiguration: { status: 'ALL' } };

/** The choice of profiles, with the focus on the first one. */
async function profiles() {
  const set = await turnOn({ realm, before: signIn });
  await expect.poll(set.focus).toMatch(/^SELECT_PROFILE/);
  return set;
}

/** The key of a profile's tile names its id. */
async function choose(name: string, set: Television) {
  const [profile] = [...accountsOf(set.demo).values()]
    .flatMap((account) => account.profiles)
    .filter(({ displayName }) => displayName === name);
  await moveFocusTo(profile?.profileId ?? '', 'ArrowRight', set);
  await set.press('Enter');
  await expect.poll(set.focus).toMatch(/^Home-/);
}

const openMenu = (set: Television) => moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', set);

const message = ({ page }: Television) =>
  page.evaluate(() => document.querySelector('dialog')?.textContent);

/** As somebody does it on a telephone, while the set shows the code. */
async function enterCode(email: string, { page, demo }: Television) {
  // Nobody is so quick that the set does not listen yet.
  const isListening = page.waitForRequest(/pinLogin.*tt=[1-9]/);
  const code = await page.waitForResponse('**/api/v3/token/alt/pin');
  const { pin } = await code.json();
  await isListening;
  const body = new URLSearchParams({ pin, email, password: demo.signIn.password });
  await fetch(`${demo.address}/activate`, { method: 'POST', body });
}

test('of one viewer nothing is left for the next: no language, no name, no late answer', async () => {
  const set = await profiles();
  const { page, press, focus } = set;
  await choose('Theo', set);
  await openMenu(set);
  await page.getByText('TV-Programm').waitFor();
  await moveFocusTo('SELECT_PROFILE', 'ArrowDown', set);
  const { faults, log } = set.demo.world;
  faults.add({ path: '/api/v1/profile', delay: 6000, times: 1 });
  await press('Enter');
  await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
  await moveFocusTo('LOGOUT', 'ArrowDown', set);
  await press('Enter');
  await expect.poll(focus).toMatch(/^Home-/);
  await openMenu(set);
  await page.getByText('TV guide').waitFor();

  await moveFocusTo('-ACCOUNT', 'ArrowDown', set);
  const entered = enterCode(set.demo.signIn.withPin.email, set);
  await press('Enter');
  await entered;
  await page.getByText('Kofi').waitFor();
  const answers = () => log.on('/api/v1/profile').map(({ status }) => status);
  await expect.poll(answers).not.toContain(undefined);
  expect(await page.getByText('Theo').count()).toBe(0);
  await choose('Kofi', set);
});

const LINK = '#link=velmora://video/VOD_VIDEO/1001';

test.each([
  [
    'at a start',
    (set: Television) => {
      const path = '/api/v2/realm-settings/realm/ktx.corvane';
      set.demo.world.faults.add({ path, status: 401, times: 1 });
      return restartFromHome(set, LINK);
    },
  ],
  [
    'by the link itself',
    ({ page }: Television) =>
      page.evaluate((link) => {
        location.hash = link;
      }, LINK),
  ],
])(
  'a link waits for who is watching where the session turns out %s to be another viewer’s',
  async (_, open) => {
    const set = await profiles();
    await choose('Mila', set);
    // On another set with the same session somebody has chosen Robin since.
    const account = getAccount(set);
    const robin = account.profiles.find(({ displayName }) => displayName === 'Robin');
    for (const sid of account.profileBySession.keys())
      if (robin) account.profileBySession.set(sid, robin);
    set.demo.world.tokens.expireSessions();
    await open(set);
    await expect.poll(set.focus).toMatch(/^SELECT_PROFILE/);
    expect(await message(set)).toBeUndefined();
    await moveFocusTo(robin?.profileId ?? '', 'ArrowRight', set);
    await set.press('Enter');
    await set.page.waitForSelector('[data-focus-key^=PLAYER]:focus');
  },
);

test.each([
  ['during the start', 1],
  ['while Home is open', 4],
])('settings that arrive late, %s, still make an adult enter the PIN', async (_, times) => {
  const set = await turnOn({
    realm,
    async before(set) {
      await signIn(set, set.demo.signIn.withPin.email);
      set.demo.world.faults.add({ path: '/api/v2/realm-settings/*', status: 500, times });
    },
  });
  await expect.poll(set.focus).toMatch(/^SELECT_PROFILE/);
  await set.press('Enter');
  await expect.poll(set.focus).toBe('PIN_INPUT1');
});

test.each([
  ['at once', 0],
  ['while the question is displayed', 3000],
])(
  'a restart for the direction of the texts, which come %s, is no answer to who is watching',
  async (_, delay) => {
    const set = await profiles();
    await choose('Robin', set);
    const robin = getAccount(set).profiles.find(({ displayName }) => displayName === 'Robin');
    if (robin) robin.preferences = { ...robin.preferences, language: 'ar_AE' };
    // The texts of the device's own language are requested first.
    set.demo.world.faults.add({ path: '/api/v2/label', delay: 0, times: 1 });
    set.demo.world.faults.add({ path: '/api/v2/label', delay });
    await set.page.reload();
    await set.page.waitForSelector('[dir=rtl] [data-focus-key]:focus');
    expect(await set.focus()).toMatch(/^SELECT_PROFILE/);
  },
);

async function openEditor(set: Television) {
  await set.press('ArrowUp', 'Enter');
  await expect.poll(set.focus).toMatch(/^PROFILE_OPTION/);
}

test.each([
  ['in Home', (set: Television) => choose('Robin', set), ['ArrowLeft', 'ArrowDown', 'ArrowDown']],
  ['among the profiles', () => {}, []],
  ['in the editor', openEditor, ['ArrowRight']],
])('whoever is %s when the account is gone learns it once and can sign in', async (_, go, keys) => {
  const set = await profiles();
  await go(set);
  deleteAccount(set.demo, getAccount(set));
  await set.press(...keys, 'Enter');
  await expect.poll(() => message(set)).toMatch(/Your session has expired/);
  await set.press('Enter');
  await expect.poll(set.focus).toMatch(/^Home-/);
  expect(await message(set)).toBeUndefined();
});

test.each([
  ['late', { delay: 4000 }],
  ['at the third try', { status: 503, times: 2 }],
])(
  'a language that is learnt %s comes into force on Home, in the menu and in the titles',
  async (_, fault) => {
    const set = await turnOn({
      async before(set) {
        await signIn(set);
        setPreferences(set, { language: 'de-DE' });
        set.demo.world.faults.add({ path: '/api/v2/user/preferences', ...fault });
      },
    });
    const titles = () => set.demo.world.log.on('/api/v4/content/home');
    const languages = () => titles().map(({ headers }) => headers['accept-language']);
    await expect.poll(languages).toEqual(['en-US', 'de-DE']);
    await expect.poll(set.focus).toMatch(/^Home-/);
    await openMenu(set);
    await set.page.getByText('TV-Programm').waitFor();
  },
);

test('"Try again" on Home also requests the language of the viewer again', async () => {
  const set = await turnOn({
    async before(set) {
      await signIn(set);
      setPreferences(set, { language: 'de-DE' });
      set.demo.world.faults.add({ path: '/api/v2/user/preferences', status: 503 });
      set.demo.world.faults.add({ path: '/api/v4/content/home', status: 503 });
    },
  });
  await expect.poll(set.focus).toMatch(/tryAgain/);
  set.demo.world.faults.clear();
  await set.press('Enter');
  await set.page.getByText('Weiterschauen').waitFor();
});

test('titles, menu and texts are in one language for a viewer chosen while other texts load', async () => {
  const set = await profiles();
  const { faults, log } = set.demo.world;
  faults.add({ path: '/api/v2/label', delay: 5000, times: 1 });
  await choose('Theo', set);
  await openMenu(set);
  await moveFocusTo('SELECT_PROFILE', 'ArrowDown', set);
  await set.press('Enter');
  await expect.poll(set.focus).toMatch(/^SELECT_PROFILE/);
  await choose('Robin', set);
  const paths = ['/api/v2/label', '/api/v4/content/home', '/api/v2/navigation/menu/TV'];
  const languages = () => paths.map((path) => log.on(path).at(-1)?.headers['accept-language']);
  await expect.poll(languages).toEqual(['en-US', 'en-US', 'en-US']);
});

/** Starts the client with the link of a film, for an account whose language is Arabic. */
const openLinkInArabic = (before?: (set: Television) => void) =>
  turnOn({
    path: `/?link=${encodeURIComponent('velmora://video/VOD_VIDEO/1001')}`,
    async before(set) {
      await signIn(set);
      setPreferences(set, { language: 'ar-AE' });
      before?.(set);
    },
  });

test("a link still opens after the restart that the account's language takes", async () => {
  const set = await openLinkInArabic();
  await set.page.waitForSelector('[dir=rtl] [data-testid=root]');
  await set.page.waitForSelector('[data-focus-key^=PLAYER]:focus');
});

test('a film that a link opens goes on when texts for the other direction come late', async () => {
  const set = await openLinkInArabic(({ demo }) => {
    demo.world.faults.add({ path: '/api/v2/label', delay: 0, times: 1 });
    demo.world.faults.add({ path: '/api/v2/label', delay: 4000, times: 1 });
  });
  await set.page.waitForSelector('[lang^=ar]');
  await waitForPlayback(set);
  await set.press('Escape');
  await set.page.waitForSelector('[dir=rtl] [data-focus-key^=Home-]:focus');
});

test.each([
  ['of a film', 'androidtv', 1001, 'PLAYER'],
  ['of a film', 'webos', 1001, 'PLAYER'],
  ['of a film that needs a plan', 'webos', 1102, 'LICENSES'],
] as const)(
  'the link %s opens after the PIN of the adult who watched last (%s)',
  async (_, platform, id, key) => {
    const set = await turnOn({
      platform,
      realm,
      before: (set) => signIn(set, set.demo.signIn.withPin.email),
    });
    const { page, press, focus } = set;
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
  [' and the restart that its language takes', 'ar_AE'],
])(
  'plans wanted on the page of a linked film open after the choice of a profile%s',
  async (_, language) => {
    const set = await profiles();
    const { page, press, focus } = set;
    await choose('Robin', set);
    const robin = getAccount(set).profiles.find(({ displayName }) => displayName === 'Robin');
    await page.evaluate((link) => {
      history.replaceState(null, '', link);
      location.reload();
    }, `${LINK}?action=display`);
    await expect.poll(focus).toMatch(/-play$/);
    await moveFocusTo('VIDEO_LIST', 'ArrowDown', set);
    await moveFocusTo('-1802-', 'ArrowRight', set);
    await press('Enter');
    await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
    if (robin) robin.preferences = { ...robin.preferences, language };
    await press('Enter');
    await expect.poll(focus).toContain('LICENSES');
  },
);
