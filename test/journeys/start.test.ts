import { expect, test } from 'vitest';
import { moveFocusTo, moveFocusToRow, waitForPlayback } from '../playing';
import { signIn } from '../signIn';
import { setVisibility, type Television, turnOn, withTelevision } from '../television';

withTelevision();

const waitForFocus = ({ page }: Television) => page.waitForSelector('[data-focus-key]:focus');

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

/** Opens a link in the running client, like another application on the device does. */
const openLink = (link: string, { page }: Television) =>
  page.evaluate((link) => {
    location.hash = `#link=${link}`;
  }, link);

/** Run in the page. Makes the storage reject long texts, as if it were nearly full. */
function fillStorage() {
  const setItem = Storage.prototype.setItem;
  Storage.prototype.setItem = function (key, text) {
    if (text.length > 5000) throw new DOMException('It is full', 'QuotaExceededError');
    setItem.call(this, key, text);
  };
}

test('if the service does not respond, an error is displayed within 15 s', async () => {
  const device = await turnOn({
    hasSplash: true,
    before: ({ demo }) => demo.world.faults.add({ path: '/api/*', delay: 60_000 }),
  });
  await expect.poll(device.focus, { timeout: 15_000 }).toBe('ERROR_BUTTON-tryAgain-home');
});

test('the client requests settings, texts, a guest session and Home, in this order', async () => {
  const device = await turnOn({ hasSplash: true });
  await waitForFocus(device);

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
    // The client doesn't know the tenant's languages yet.
    'accept-language': 'en_US',
    'x-api-key': expect.stringMatching(/./),
  });
  expect(settings?.headers).not.toHaveProperty('authorization');
  expect(labels?.headers['accept-language']).toBe('en-US');

  const token = await device.page.evaluate(() => localStorage.getItem('authToken'));
  expect(home?.headers.authorization).toBe(`Bearer ${token}`);
  expect(await device.page.evaluate(() => localStorage.getItem('refresh'))).toMatch(/\./);
});

/** Run in the page. Makes the timeouts of the first two requests ten times shorter. */
function shortenTimeouts() {
  const timeout = AbortSignal.timeout.bind(AbortSignal);
  let count = 0;
  AbortSignal.timeout = (wait) => timeout(count++ < 2 ? wait / 10 : wait);
}

test.each([
  ['are rejected', { status: 503 }],
  ['arrive too late', { delay: 12_000 }],
])(
  'if settings and texts %s, the client uses English texts and logs a warning',
  async (_, fault) => {
    let warnings: string[] = [];
    const device = await turnOn({
      before: (device) => {
        warnings = warningsOf(device);
        device.demo.world.faults.add({ path: '/api/v2/realm-settings/*', ...fault });
        device.demo.world.faults.add({ path: '/api/v2/label', ...fault });
        return device.context.addInitScript(shortenTimeouts);
      },
    });
    await waitForFocus(device);
    await device.press('Escape');
    expect(await device.page.textContent('dialog')).toContain('Are you sure you want to exit?');
    expect(warnings).toContainEqual(expect.stringContaining('realm settings'));
    expect(warnings).toContainEqual(expect.stringMatching(/label|text/i));
  },
);

test('if settings and texts are not JSON, the client uses English texts and logs a warning', async () => {
  let warnings: string[] = [];
  const device = await turnOn({
    before: async (device) => {
      warnings = warningsOf(device);
      const answer = { contentType: 'text/html', body: '<h1>Welcome to this hotel</h1>' };
      await device.context.route(/api.v2.(realm-settings|label)/, (route) => route.fulfill(answer));
    },
  });
  await waitForFocus(device);
  await device.press('Escape');
  expect(await device.page.textContent('dialog')).toContain('Are you sure you want to exit?');
  expect(warnings).toContainEqual(expect.stringContaining('realm settings'));
});

test('if settings and texts fail to load, the client uses those of an earlier start', async () => {
  const device = await turnOn({
    locale: 'de-DE',
    before: (device) => changeRealm(device, { fullGuestAccess: 'DISALLOWED' }),
  });
  const { page, demo } = device;
  // Wait for the welcome screen, which is displayed because guests can't watch anything.
  await page.waitForSelector('text=Willkommen bei Corvane');
  for (const path of ['/api/v2/realm-settings/*', '/api/v2/label']) {
    demo.world.faults.add({ path, status: 500 });
  }
  for (const _ of ['first start', 'second start']) {
    await page.reload();
    await page.waitForSelector('text=Willkommen bei Corvane');
  }
});

test('if the code of the store fails to load, the client restarts once it is available', async () => {
  const device = await turnOn({
    before: ({ page }) =>
      page.route('**/assets/store-*.js', (route) => route.abort(), { times: 5 }),
  });
  await expect.poll(device.focus).toMatch(/^Home-.*HERO/);
  await moveFocusTo('SIDE_NAV_BAR-HOME', 'ArrowLeft', device);
});

test('the consent dialog waits for the texts of the service', async () => {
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

test('the first screen is rendered with the colours of the realm settings', async () => {
  const device = await turnOn({
    before: (device) => changeRealm(device, { settings: { BG_COLOR: '#123456' } }),
  });
  await waitForFocus(device);
  const menuColor = await device.page
    .locator('[data-focus-key^=SIDE_NAV_BAR]')
    .first()
    .evaluate((tab) => {
      const colorOf = (box: Element) => getComputedStyle(box).backgroundColor;
      let box: Element | null = tab;
      while (box && colorOf(box) === 'rgba(0, 0, 0, 0)') box = box.parentElement;
      return box && colorOf(box);
    });
  expect(menuColor).toBe('rgb(18, 52, 86)');
});

test('all fonts are loaded when the first screen is displayed', async () => {
  const device = await turnOn();
  await waitForFocus(device);
  const missing = await device.page.evaluate(() =>
    [...document.fonts]
      .map(({ family }) => family)
      .filter((family) => !document.fonts.check(`1em ${family}`)),
  );
  expect(missing).toEqual([]);
});

test('with a full storage, the client still starts in the language of the device', async () => {
  const device = await turnOn({
    locale: 'de-DE',
    before: ({ context }) => context.addInitScript(fillStorage),
  });
  await waitForFocus(device);
  await device.press('Escape');
  expect(await device.page.textContent('dialog')).toContain('Abbrechen');
});

test('with a full storage, the client uses the settings of the service, not the stored ones', async () => {
  const device = await turnOn();
  await waitForFocus(device);
  await changeRealm(device, { appSettings: { ANDROID_TV: { supportedVersion: '2.7.1' } } });
  await device.context.addInitScript(fillStorage);
  await device.page.reload();
  await device.page.waitForSelector('text=no longer supported');
});

test('the client requires an update if it is older than the supported version, but not if it is equal', async () => {
  const old = await turnOn({
    hasFakeClock: true,
    before: (device) =>
      changeRealm(device, { appSettings: { ANDROID_TV: { supportedVersion: '2.7.1' } } }),
  });
  await old.page.waitForSelector('text=no longer supported');
  // Wait until the first screen would normally appear. It must not replace the update screen.
  await old.page.clock.runFor(1500);
  expect(await old.focus()).toBe('UPGRADE');

  const current = await turnOn({
    before: (device) =>
      changeRealm(device, { appSettings: { ANDROID_TV: { supportedVersion: '2.7.0' } } }),
  });
  await waitForFocus(current);
  expect(await current.page.locator('text=no longer supported').count()).toBe(0);
});

test.each([
  ['a guest', () => {}],
  ['a viewer', signIn],
])('if an update is required, a link does not lead %s to its film', async (_, before) => {
  const device = await turnOn({ path: `/?link=${FILM}`, realm: NEWER, before });
  await expect.poll(device.focus).toBe('UPGRADE');
  await openLink(FILM, device);
  // Wait longer than the client needs to open a link.
  await device.page.waitForTimeout(1500);
  expect(await device.focus()).toBe('UPGRADE');
});

test('if an update is required, signing in leads to the update screen', async () => {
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

test('if an update becomes required, the update screen replaces all others', async () => {
  const device = await turnOn();
  await waitForFocus(device);
  // Open a panel, which normally keeps the viewer on its screen.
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
  // Wait until the client has handled the link, because that closes dialogs.
  await device.page.waitForTimeout(1000);
  await device.press('Escape');
  await device.page.waitForSelector('dialog');
  await device.press('Escape');
  await expect.poll(device.focus).toBe('UPGRADE');
});

test('if the tenant lacks the language of the device, the client is in English, from left to right', async () => {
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
  // Open the schedule. Its rows have the names of days, which must be in English, too.
  await moveFocusTo('-806-', 'ArrowRight', device);
  await device.press('Enter');
  await device.page.waitForSelector('text=/^(MON|TUES|WEDNES|THURS|FRI|SATUR|SUN)DAY, /');
  expect(starts).toBe(1);
});

test.each([
  ['has no', 'androidtv', () => Object.defineProperty(window, 'localStorage', { value: null })],
  [
    'may not read its',
    'webos',
    () => {
      Storage.prototype.getItem = () => {
        throw new DOMException('It is locked', 'SecurityError');
      };
    },
  ],
] as const)(
  'a client that %s storage (%s) still starts, without restarting itself',
  async (_, platform, breakStorage) => {
    let starts = 0;
    const device = await turnOn({
      platform,
      // In a right-to-left language, the client restarts once it has stored the text direction. Without
      // storage, it would restart again and again.
      locale: 'ar-EG',
      async before({ context, page }) {
        await context.addInitScript(breakStorage);
        page.on('load', () => starts++);
      },
    });
    await waitForFocus(device);
    expect(starts).toBe(1);
  },
);

test('a right-to-left language mirrors the layout after one restart', async () => {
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

test('the client starts with any link, even with an invalid one', async () => {
  for (const link of ['velmora://video/VOD_VIDEO/1', 'velmora://nonsense']) {
    const device = await turnOn({ path: `/?link=${encodeURIComponent(link)}` });
    await waitForFocus(device);
  }
});

test('a link that arrives during the start is opened afterwards', async () => {
  const device = await turnOn({ hasSplash: true });
  await device.page.waitForSelector('[data-testid=Splash]');
  await openLink('velmora://video/VOD_EPISODE/1001', device);
  await expect.poll(device.focus).toMatch(/PLAY/);
});

test('a link closes panels, and the error of an earlier link is not displayed over its film', async () => {
  const device = await turnOn();
  await waitForFocus(device);
  await device.page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('LIVENOW', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(device.focus).toContain('LIVE_NOW');
  await openLink('velmora://video/VOD/99999', device);
  await device.page.waitForSelector('dialog');
  await openLink(`${FILM}?action=play`, device);
  await waitForPlayback(device);
  expect(await device.page.locator('dialog').count()).toBe(0);
});

test('a link opens its film if the viewer had left the client on the Subscriptions screen', async () => {
  const device = await turnOn({ before: signIn });
  await waitForFocus(device);
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await device.press('Enter');
  await moveFocusTo('SIDE_NAV_BAR-SUBSCRIPTIONS', 'ArrowDown', device);
  await device.press('Enter');
  await device.page.getByText('$5.99').waitFor();
  await setVisibility(device, 'hidden');
  await setVisibility(device, 'visible');
  await openLink(`${FILM}?action=play`, device);
  await waitForPlayback(device);
});

test('the back key exits the client while it is starting', async () => {
  const { page, press } = await turnOn();
  await page.waitForSelector('[data-testid=Splash]');
  await press('Escape');
  await page.waitForURL('**/home-screen.html');
});
