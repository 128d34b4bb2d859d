import { expect, test } from 'vitest';
import { moveFocusTo, moveFocusToRow, waitForPlayback } from '../playing';
import { signIn } from '../signIn';
import { setVisibility, type Television, turnOn, withTelevision } from '../television';

withTelevision();

const firstCard = ({ page }: Television) => page.waitForSelector('[data-focus-key]:focus');

const warningsOf = ({ page }: Television) => {
  const warnings: string[] = [];
  page.on('console', (message) => {
    if (message.type() === 'warning') warnings.push(message.text());
  });
  return warnings;
};

const changeRealm = ({ demo }: Television, changes: object) =>
  fetch(`${demo.address}/control/realm-settings`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(changes),
  });

const FILM = 'velmora://video/VOD_VIDEO/1001';
const NEWER = { appSettings: { ANDROID_TV: { supportedVersion: '2.7.1' } } };

/** As another application on the set does it. */
const open = (link: string, { page }: Television) =>
  page.evaluate((link) => {
    location.hash = `#link=${link}`;
  }, link);

/** Run in the page: from now on the set has room for short texts only. */
function fillUp() {
  const keep = Storage.prototype.setItem;
  Storage.prototype.setItem = function (key, text) {
    if (text.length > 5000) throw new DOMException('It is full', 'QuotaExceededError');
    keep.call(this, key, text);
  };
}

test('a service that hangs leads to an error within 15 s', async () => {
  const device = await turnOn({
    hasSplash: true,
    before: ({ demo }) => demo.world.faults.add({ path: '/api/*', delay: 60_000 }),
  });
  await expect.poll(device.focus, { timeout: 15_000 }).toBe('ERROR_BUTTON-tryAgain-home');
});

test('the client asks for settings, texts and a guest session, in this order, and shows Main', async () => {
  const device = await turnOn({ hasSplash: true });
  await firstCard(device);

  const requests = device.demo.world.log.entries.filter(({ path }) => path.startsWith('/api/'));
  expect(requests.map(({ method, path }) => `${method} ${path}`).slice(0, 4)).toEqual([
    'GET /api/v2/realm-settings/realm/ktx.corvane',
    'GET /api/v2/label',
    'POST /api/v2/login/guest/checkin',
    'GET /api/v4/content/home',
  ]);
  const [settings, labels, , home] = requests;
  expect(settings?.headers).toMatchObject({
    realm: 'ktx.corvane',
    'x-app-var': '2.7.0 (1fd7575)',
    app: 'velmora',
    // No realm language is known yet.
    'accept-language': 'en_US',
    'x-api-key': expect.stringMatching(/./),
  });
  expect(settings?.headers).not.toHaveProperty('authorization');
  expect(labels?.headers['accept-language']).toBe('en-US');

  const kept = await device.page.evaluate(() => localStorage.getItem('authToken'));
  expect(home?.headers.authorization).toBe(`Bearer ${kept}`);
  expect(await device.page.evaluate(() => localStorage.getItem('refresh'))).toMatch(/\./);
});

/** Run in the page: for the first two answers it waits a tenth of the time. */
function shortenPatience() {
  const timeout = AbortSignal.timeout.bind(AbortSignal);
  let count = 0;
  AbortSignal.timeout = (wait) => timeout(count++ < 2 ? wait / 10 : wait);
}

test.each([
  ['are refused', { status: 503 }],
  ['come too late', { delay: 12_000 }],
])('settings and texts that %s leave English texts and a report', async (_, fault) => {
  let warnings: string[] = [];
  const device = await turnOn({
    before: (device) => {
      warnings = warningsOf(device);
      device.demo.world.faults.add({ path: '/api/v2/realm-settings/*', ...fault });
      device.demo.world.faults.add({ path: '/api/v2/label', ...fault });
      return device.context.addInitScript(shortenPatience);
    },
  });
  await firstCard(device);
  await device.press('Escape');
  expect(await device.page.textContent('dialog')).toContain('Are you sure you want to exit?');
  expect(warnings).toContainEqual(expect.stringContaining('Failed to fetch realm settings'));
  expect(warnings).toContainEqual(expect.stringMatching(/label|text/i));
});

test('settings and texts that are no JSON leave English texts and a report', async () => {
  let warnings: string[] = [];
  const device = await turnOn({
    before: async (device) => {
      warnings = warningsOf(device);
      const answer = { contentType: 'text/html', body: '<h1>Welcome to this hotel</h1>' };
      await device.context.route(/api.v2.(realm-settings|label)/, (route) => route.fulfill(answer));
    },
  });
  await firstCard(device);
  await device.press('Escape');
  expect(await device.page.textContent('dialog')).toContain('Are you sure you want to exit?');
  expect(warnings).toContainEqual(expect.stringContaining('Failed to fetch realm settings'));
});

test('without settings and texts of the service, those that the set kept still hold', async () => {
  const device = await turnOn({
    locale: 'de-DE',
    before: (device) => changeRealm(device, { fullGuestAccess: 'DISALLOWED' }),
  });
  const { page, demo } = device;
  // A realm that is closed to guests shows them this.
  await page.waitForSelector('text=Willkommen bei Corvane');
  for (const path of ['/api/v2/realm-settings/*', '/api/v2/label']) {
    demo.world.faults.add({ path, status: 500 });
  }
  for (const _ of ['first start', 'second start']) {
    await page.reload();
    await page.waitForSelector('text=Willkommen bei Corvane');
  }
});

test('the question for consent waits for the texts of the service', async () => {
  const consentManagementProvider = {
    ...{ type: 'ONETRUST', analyticsCategoryId: 'C0002' },
    ...{ domainId: 'corvane', sourceUrl: 'https://consent.example' },
  };
  const { page } = await turnOn({
    locale: 'de-DE',
    realm: { consentManagementProvider },
    before: ({ demo }) => demo.world.faults.add({ path: '/api/v2/label', delay: 1500 }),
  });
  expect(await page.textContent('dialog')).toBe('Darf diese App messen, wie du sie nutzt?JaNein');
});

test('what the first screen is drawn with is made after the settings of the realm have come', async () => {
  const device = await turnOn({
    before: (device) => changeRealm(device, { settings: { BG_COLOR: '#123456' } }),
  });
  await firstCard(device);
  const behindMenu = await device.page
    .locator('[data-focus-key^=SIDE_NAV_BAR]')
    .first()
    .evaluate((tab) => {
      const colorOf = (box: Element) => getComputedStyle(box).backgroundColor;
      let box: Element | null = tab;
      while (box && colorOf(box) === 'rgba(0, 0, 0, 0)') box = box.parentElement;
      return box && colorOf(box);
    });
  expect(behindMenu).toBe('rgb(18, 52, 86)');
});

test('no text has to wait for its font once the first screen is there', async () => {
  const device = await turnOn();
  await firstCard(device);
  const missing = await device.page.evaluate(() =>
    [...document.fonts]
      .map(({ family }) => family)
      .filter((family) => !document.fonts.check(`1em ${family}`)),
  );
  expect(missing).toEqual([]);
});

test('a set without room for anything new still starts, in its own language', async () => {
  const device = await turnOn({
    locale: 'de-DE',
    before: ({ context }) => context.addInitScript(fillUp),
  });
  await firstCard(device);
  await device.press('Escape');
  expect(await device.page.textContent('dialog')).toContain('Abbrechen');
});

test('a set without room goes by what was just fetched, not by what it kept before', async () => {
  const device = await turnOn();
  await firstCard(device);
  await changeRealm(device, { appSettings: { ANDROID_TV: { supportedVersion: '2.7.1' } } });
  await device.context.addInitScript(fillUp);
  await device.page.reload();
  await device.page.waitForSelector('text=no longer supported');
});

test('a realm that asks for a newer version gets the viewer to the store, an equal one does not', async () => {
  const old = await turnOn({
    hasFakeClock: true,
    before: (device) =>
      changeRealm(device, { appSettings: { ANDROID_TV: { supportedVersion: '2.7.1' } } }),
  });
  await old.page.waitForSelector('text=no longer supported');
  // The first route would come a second later.
  await old.page.clock.runFor(1500);
  expect(await old.focus()).toBe('UPGRADE');

  const current = await turnOn({
    before: (device) =>
      changeRealm(device, { appSettings: { ANDROID_TV: { supportedVersion: '2.7.0' } } }),
  });
  await firstCard(current);
  expect(await current.page.locator('text=no longer supported').count()).toBe(0);
});

test.each([
  ['a guest', () => {}],
  ['a viewer', signIn],
])(
  'a link that starts a client that is too old does not lead %s past the store',
  async (_, before) => {
    const device = await turnOn({ path: `/?link=${FILM}`, realm: NEWER, before });
    await expect.poll(device.focus).toBe('UPGRADE');
    await open(FILM, device);
    // Longer than a link takes.
    await device.page.waitForTimeout(1500);
    expect(await device.focus()).toBe('UPGRADE');
  },
);

test('whoever signs in to a client that is too old gets no further than to the store', async () => {
  const closed = { fullGuestAccess: 'DISALLOWED', allowGuestSchedule: false };
  const device = await turnOn({ realm: { ...NEWER, ...closed } });
  await expect.poll(device.focus).toBe('WELCOME_SCREEN_LOGIN_BUTTON');
  await device.press('Enter');
  await expect.poll(device.focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');
  await device.press('ArrowDown');
  await expect.poll(device.focus).toBe('LOGIN_PAGE_EMAIL');
  for (const text of [device.demo.signIn.email, device.demo.signIn.password]) {
    await device.page.keyboard.type(text);
    await device.press('Enter');
  }
  await device.press('Enter');
  await expect.poll(device.focus).toBe('UPGRADE');
});

test('a newer version that is asked for during the run leaves the viewer only the store', async () => {
  const device = await turnOn();
  await firstCard(device);
  // An open panel keeps its screen from being left.
  await device.press('ArrowLeft');
  await device.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]');
  await device.press('ArrowDown', 'Enter');
  await expect.poll(device.focus).toMatch(/^SIDE_NAV_BARLIVE_NOW/);
  await changeRealm(device, { appSettings: { ANDROID_TV: { supportedVersion: '2.7.1' } } });
  await setVisibility(device, 'hidden');
  await setVisibility(device, 'visible');
  await expect.poll(device.focus).toBe('UPGRADE');

  const video = device.page.waitForResponse(/vod.1001/);
  await device.page.evaluate(() => {
    location.hash = '#link=velmora://video/VOD_VIDEO/1001';
  });
  await video;
  // Until the client has dealt with the link, it would close the question again.
  await device.page.waitForTimeout(1000);
  await device.press('Escape');
  await device.page.waitForSelector('dialog');
  await device.press('Escape');
  await expect.poll(device.focus).toBe('UPGRADE');
});

test('a set in a language that the realm lacks reads English, from the left', async () => {
  let starts = 0;
  const device = await turnOn({
    locale: 'he-IL',
    before: ({ page }) => page.on('load', () => starts++),
  });
  await device.page.waitForSelector('[dir=ltr] [data-focus-key]:focus');
  await device.press('Escape');
  expect(await device.page.textContent('dialog')).toContain('Are you sure you want to exit?');
  await device.press('Escape');
  await moveFocusToRow('explore', device);
  // To the schedule, whose rows are days.
  await moveFocusTo('-806-', 'ArrowRight', device);
  await device.press('Enter');
  await device.page.waitForSelector('text=/^(MON|TUES|WEDNES|THURS|FRI|SATUR|SUN)DAY, /');
  expect(starts).toBe(1);
});

test.each([
  ['lacks', 'androidtv', () => Object.defineProperty(window, 'localStorage', { value: null })],
  [
    'may not read',
    'webos',
    () => {
      Storage.prototype.getItem = () => {
        throw new DOMException('It is locked', 'SecurityError');
      };
    },
  ],
] as const)(
  'a client that %s the memory of its set (%s) starts all the same, once',
  async (_, platform, spoil) => {
    let starts = 0;
    const device = await turnOn({
      platform,
      // Which reads from the right: the client would start anew for that, if it could remember it.
      locale: 'ar-EG',
      async before({ context, page }) {
        await context.addInitScript(spoil);
        page.on('load', () => starts++);
      },
    });
    await firstCard(device);
    expect(starts).toBe(1);
  },
);

test('a language that reads from the right mirrors everything after one restart', async () => {
  let starts = 0;
  const device = await turnOn({
    locale: 'ar-EG',
    before: ({ page }) => page.on('load', () => starts++),
  });
  await device.page.waitForSelector('[dir=rtl] [data-focus-key]:focus');
  const first = await device.focus();
  await device.press('ArrowLeft');
  expect(await device.focus()).not.toBe(first);
  await device.press('ArrowRight');
  expect(await device.focus()).toBe(first);

  await device.press('Escape');
  const [ok, cancel] = await device.page.locator('dialog button').all();
  const [from, to] = [await ok?.boundingBox(), await cancel?.boundingBox()];
  expect(from?.x).toBeGreaterThan(to?.x ?? Number.POSITIVE_INFINITY);
  expect(starts).toBe(2);
});

test('a link that opens the client leads to a screen, whatever it says', async () => {
  for (const link of ['velmora://video/VOD_VIDEO/1', 'velmora://nonsense']) {
    const device = await turnOn({ path: `/?link=${encodeURIComponent(link)}` });
    await firstCard(device);
  }
});

test('a link that is opened while the client starts waits for it, whatever it calls a film', async () => {
  const device = await turnOn({ hasSplash: true });
  await device.page.waitForSelector('[data-testid=Splash]');
  await open('velmora://video/VOD_EPISODE/1001', device);
  await expect.poll(device.focus).toMatch(/PLAY/);
});

test('a link closes what is open, and what went wrong with the one before is not said over its film', async () => {
  const device = await turnOn();
  await firstCard(device);
  await device.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('LIVENOW', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(device.focus).toContain('LIVE_NOW');
  await open('velmora://video/VOD/99999', device);
  await device.page.waitForSelector('dialog');
  await open(`${FILM}?action=play`, device);
  await waitForPlayback(device);
  expect(await device.page.locator('dialog').count()).toBe(0);
});

test('back leaves the client while it still starts', async () => {
  const { page, press } = await turnOn();
  await page.waitForSelector('[data-testid=Splash]');
  await press('Escape');
  await page.waitForURL('**/home-screen.html');
});
