import { expect, test } from 'vitest';
import { HOUR } from '../../demo/core/clock';
import { channelOf, publish } from '../../demo/families/realtime';
import { moveFocusTo, moveFocusToRow } from '../playing';
import type { BuiltPlatform } from '../setup';
import { signIn } from '../signIn';
import { evening, type Television, turnOn, withTelevision } from '../television';
import { holdRequests, waitForRender } from '../waiting';

withTelevision();

const TAB = 'SIDE_NAV_BAR-';
const EVENT = /^SIDE_NAV_BARLIVE_NOW/;

const menu = ({ page, focus }: Television) => ({
  /** Returns whether the menu is wide enough to display the titles of its tabs. */
  isOpen: () =>
    page.evaluate(() => {
      let view = document.querySelector('[data-focus-key=SIDE_NAV_BAR-ACCOUNT]');
      const ends: number[] = [];
      for (; view; view = view.parentElement) {
        const isClipped = getComputedStyle(view).overflowX === 'hidden';
        if (isClipped) ends.push(view.getBoundingClientRect().right);
      }
      return Math.min(...ends) > 300;
    }),
  tab: async () => (await focus())?.replace(TAB, ''),
});

const times = (count: number, key: string) => Array<string>(count).fill(key);

const section = (name: string) => ({ type: 'SECTION', title: name, data: { section: name } });
const view = (name: string) => ({ type: 'VIEW', title: name, data: { view: name } });

/** Replaces the entries in the upper and the lower part of the menu. */
function setMenu({ demo }: Television, upperItems: object[], lowerItems: object[]) {
  const menus = [
    { type: 'PRIMARY', layout: 'SIDEBAR', items: upperItems },
    { type: 'SECONDARY', layout: 'TOP_RIGHT', items: lowerItems },
  ];
  demo.world.faults.add({ path: '/api/v2/navigation/*', status: 200, body: { menus } });
}

async function openHome(before?: (device: Television) => unknown, platform?: BuiltPlatform) {
  const device = await turnOn({ before, platform });
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  return { ...device, ...menu(device) };
}

test('the menu is open while it has the focus, and its tabs open the sections', async () => {
  const { page, press, focus, tab, isOpen, demo } = await openHome();
  const card = await focus();
  await press('ArrowLeft');
  expect(await tab()).toBe('HOME');
  await expect.poll(isOpen).toBe(true);
  await press('ArrowUp', 'ArrowUp');
  expect(await tab()).toBe('SEARCH');

  // Press the down key faster than the menu is rendered. No tab may be skipped.
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]');
  const passed: unknown[] = [];
  for (let step = 0; step < 10; step++) {
    await press('ArrowDown');
    passed.push(await tab());
  }
  const pages = ['GUIDE', 'FILM', 'SERIES', 'SPORT', 'KIDS'];
  expect(passed).toEqual(['HOME', 'LIVENOW', ...pages, 'ACCOUNT', 'ACCOUNT', 'ACCOUNT']);
  await press(...times(10, 'ArrowUp'));
  expect(await tab()).toBe('SEARCH');

  await press('ArrowRight');
  expect(await focus()).toBe(card);
  await expect.poll(isOpen).toBe(false);

  // Press the tab of the current screen. The screen is loaded again, and its first control gets the focus.
  const requests = () =>
    demo.world.log.requestsTo('/api/v4/content/home').filter(({ query }) => !query.lastSeen).length;
  const before = requests();
  const response = page.waitForResponse(/content\/home\?/);
  await press('ArrowRight', 'ArrowLeft', 'ArrowLeft', 'Enter');
  await response;
  await waitForRender(page);
  await expect.poll(focus).toBe(card);
  expect(requests()).toBe(before + 1);

  // Open a section, then another one, and then press the tab of that section again.
  for (const [steps, section] of [
    [3, 'film'],
    [1, 'series'],
    [0, 'series'],
  ] as const) {
    await press('ArrowLeft', ...times(steps, 'ArrowDown'));
    expect(await tab()).toBe(section.toUpperCase());
    await expect.poll(isOpen).toBe(true);
    await press('Enter');
    await expect.poll(isOpen).toBe(false);
    // Press the down key while the section loads. The focus must reach the rows, not the menu.
    const goDown = async () => {
      await press('ArrowDown');
      return focus();
    };
    await expect.poll(goDown, { interval: 250 }).toContain(`VIDEO_LIST-${section}`);
  }
});

test.each(['androidtv', 'webos'] as const)(
  'on %s, the menu marks the tab of the current page, keeps it visible, and focuses it first',
  async (platform) => {
    const { page, press, focus, tab } = await openHome(undefined, platform);
    /** Returns the marked tabs, and whether they are visible between the logo and the account. */
    const marked = () =>
      page.$$eval('[data-focus-key^=SIDE_NAV_BAR-]', (tabs) => {
        const end = tabs.at(-1)?.getBoundingClientRect().top ?? 0;
        const isMark = (view: Element) =>
          view.checkVisibility() && parseFloat(getComputedStyle(view).borderBottomWidth) > 0;
        const isVisible = (view: Element) => {
          const { top, bottom } = view.getBoundingClientRect();
          return top >= 0.25 * innerHeight && bottom <= end;
        };
        return tabs
          .filter((view) => [...view.querySelectorAll('*')].some(isMark))
          .map((view) => [view.getAttribute('data-focus-key'), isVisible(view)]);
      });

    for (const section of ['film', 'kids']) {
      await press('ArrowLeft');
      expect(await tab()).toBe('HOME');
      while ((await tab()) !== section.toUpperCase()) await press('ArrowDown');
      await press('Enter');
      await expect.poll(focus).toMatch(/^CustomSection|VIDEO_LIST/);
      // Move on in the menu, and leave it without opening another page. The mark must not move.
      await press('ArrowLeft');
      expect(await tab()).toBe(section.toUpperCase());
      await press('ArrowDown', 'ArrowDown', 'ArrowRight');
      await expect.poll(marked).toEqual([[`SIDE_NAV_BAR-${section.toUpperCase()}`, true]]);

      await press('Escape', 'ArrowLeft');
      expect(await tab()).toBe('HOME');
      expect(await marked()).toEqual([['SIDE_NAV_BAR-HOME', true]]);
      await press('ArrowRight');
    }
  },
);

test('from a page without a tab, the focus moves to the first tab of the menu', async () => {
  const device = await openHome();
  const { press, focus, tab } = device;
  await press('ArrowLeft', ...times(10, 'ArrowDown'), 'ArrowUp', 'Enter');
  await expect.poll(focus).toMatch(/^CustomSection|VIDEO_LIST/);
  await press('Escape');
  await expect.poll(focus).toMatch(/^Home-/);
  await moveFocusToRow('explore', device);
  await press('Enter');
  await expect.poll(focus).toMatch(/^Browse-|^CustomSection|VIDEO_LIST-browse/);
  await press('ArrowLeft');
  expect(await tab()).toBe('SEARCH');
});

test('a section that is called "history" is displayed, also after the history of the account', async () => {
  const { page, press, focus, tab } = await openHome(async (device) => {
    await signIn(device);
    setMenu(device, [section('home'), section('history')], [view('account')]);
    const contentList = [{ type: 'VOD', id: 1, title: 'The Great War' }];
    const buckets = [{ exid: 'wars', name: 'Wars', type: 'VOD_VIDEO', contentList }];
    const body = { section: 'history', buckets, paging: {} };
    device.demo.world.faults.add({ path: '/api/v4/content/history', status: 200, body });
  });
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  await expect.poll(focus).toBe('VIDEO_LIST-wars-1-0');

  await press('ArrowLeft', 'ArrowDown');
  expect(await tab()).toBe('ACCOUNT');
  await press('Enter');
  await page.waitForSelector('[data-focus-key^=HISTORY_VIDEO_CARD]');
  await press('Escape');
  await page.waitForSelector('[data-focus-key=VIDEO_LIST-wars-1-0]');
});

test('after a search, the menu opens at the tab of the current page, even if the search is in its lower part', async () => {
  const { press, focus, tab } = await openHome((device) =>
    setMenu(device, [section('home'), section('film')], [view('account'), view('search')]),
  );
  await press('ArrowLeft', 'ArrowDown', 'ArrowDown');
  expect(await tab()).toBe('SEARCH');
  await press('Enter');
  await expect.poll(focus).toBe('SEARCH_INPUT');
  await press('Escape');
  await expect.poll(focus).toMatch(/^Home-/);
  await press('ArrowLeft');
  expect(await tab()).toBe('HOME');
});

test('a short menu can be opened from a control at the top of the screen, but not from the search field', async () => {
  const time = (hours: number) => new Date(evening + hours * HOUR).toISOString();
  const programmes = [{ id: 8, episode: 'On air', startDate: time(-1), endDate: time(5) }];
  const contentList = [{ type: 'EPG', categoryId: 3, channelId: 1, programmes }];
  const body = { section: 'home', buckets: [{ exid: 'guide', type: 'EPG', contentList }] };
  const device = await turnOn({
    before(device) {
      setMenu(device, [section('home')], [view('search')]);
      device.demo.world.faults.add({ path: '/api/v4/content/home', status: 200, body });
    },
  });
  const { press, focus } = device;
  await expect.poll(focus).toBe('EPG_CHANNEL_PROGRAMME-3.1-8');
  await press('ArrowUp');
  await moveFocusTo('SIDE_NAV_BAR-HOME', 'ArrowLeft', device);
  await press('ArrowDown', 'Enter');
  await expect.poll(focus).toBe('SEARCH_INPUT');
  await press('ArrowLeft');
  expect(await focus()).toBe('SEARCH_INPUT');
});

test('in the browser of a device, a press in the menu moves the focus out of it while the page is loading', async () => {
  const { press, focus, tab, demo } = await openHome(undefined, 'webos');
  demo.world.faults.add({ path: '/api/v4/content/guide', delay: 60_000 });
  await press('ArrowLeft', 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(focus).toBe('HIDDEN_FORCE_FOCUS');
  // Press more keys while the page is loading. They must not open another page.
  await press('Enter', 'ArrowDown', 'ArrowLeft');
  expect(await tab()).toBe('GUIDE');
});

test('the menu displays no partial tabs, even on a small screen', async () => {
  const { page } = await openHome(({ page }) => page.setViewportSize({ width: 960, height: 540 }));
  /** The visible part of each tab, from 0 to 1. */
  const visibleParts = await page.$$eval('[data-focus-key^=SIDE_NAV_BAR-]', (tabs) =>
    tabs.map((tab) => {
      let frame: Element | null = tab;
      while (frame && getComputedStyle(frame).overflowY !== 'hidden') frame = frame.parentElement;
      const { top, bottom, height } = tab.getBoundingClientRect();
      const shown = frame?.getBoundingClientRect() ?? { top: 0, bottom: 0 };
      return (Math.min(bottom, shown.bottom) - Math.max(top, shown.top)) / height;
    }),
  );
  expect(visibleParts.filter((part) => part === 1)).toHaveLength(5);
  // Expect no partly visible tab. The last one may fade out.
  expect(visibleParts.filter((part) => part > 0.2 && part < 1)).toEqual([]);
});

test('a menu that fails to load is requested again, and the focus stays on the page until then', async () => {
  const path = '/api/v2/navigation/*';
  const device = await openHome(({ demo }) => demo.world.faults.add({ path, status: 503 }));
  const { press, focus, tab, demo } = device;
  const first = await focus();
  await press('ArrowLeft', 'ArrowUp', 'ArrowLeft');
  expect(await focus()).toBe(first);

  demo.world.faults.clear();
  const moveToMenu = async () => {
    await press('ArrowLeft');
    return tab();
  };
  await expect.poll(moveToMenu).toBe('HOME');
});

test('the panel of live events loads further pages, and closes with the back key or towards the menu', async () => {
  const { page, press, focus, tab, demo } = await openHome();
  const events = () => demo.world.log.requestsTo('/api/v2/event/live').map(({ query }) => query.p);
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  await expect.poll(focus).toMatch(EVENT);
  const first = await focus();
  expect(
    await page
      .locator('[data-focus-key^=SIDE_NAV_BARLIVE_NOW]')
      .first()
      .getAttribute('data-focus-key'),
  ).toBe(first);
  await press('ArrowUp', 'ArrowRight');
  expect(await focus()).toBe(first);

  expect(events().at(-1)).toBe('1');
  const goDown = async () => {
    await press('ArrowDown');
    return events();
  };
  await expect.poll(goDown).toContain('2');

  await press('Escape');
  expect(await tab()).toBe('LIVENOW');
  await expect.poll(() => page.locator('[data-focus-key^=SIDE_NAV_BARLIVE_NOW]').count()).toBe(0);

  await press('Enter');
  await expect.poll(focus).toMatch(EVENT);
  await press('ArrowLeft');
  expect(await tab()).toBe('LIVENOW');
  await expect.poll(() => page.locator('[data-focus-key^=SIDE_NAV_BARLIVE_NOW]').count()).toBe(0);
});

test('the tab of live events can be reached if it is the first one and appears late', async () => {
  const { page, press, tab } = await openHome((device) => {
    setMenu(device, [view('LiveNow'), section('home')], [view('account')]);
    const body = { events: [], page: 1, totalPages: 0, totalResults: 0 };
    device.demo.world.faults.add({ path: '/api/v2/event/live', status: 200, body, times: 1 });
  });
  expect(await page.locator('[data-focus-key=SIDE_NAV_BAR-LIVENOW]').count()).toBe(0);
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]');
  await press('ArrowLeft');
  expect(await tab()).toBe('HOME');
  await press('ArrowUp');
  expect(await tab()).toBe('LIVENOW');
});

test('the focus stays in the menu when a page loads late, or when the panel of live events fails', async () => {
  const { page, context, press, focus, tab, demo } = await openHome();
  demo.world.faults.add({ path: '/api/v4/content/film', delay: 700 });
  await press('ArrowLeft', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(focus).toBe('HIDDEN_FORCE_FOCUS');
  await press('ArrowLeft');
  expect(await tab()).toBe('FILM');
  await press('ArrowUp', 'ArrowUp');
  await page.waitForSelector('[data-focus-key^=VIDEO_LIST-film]');
  // Wait: if the page took the focus, it would do so within this time.
  await page.waitForTimeout(300);
  expect(await tab()).toBe('LIVENOW');

  // Go offline before the code of the panel was loaded.
  await context.setOffline(true);
  await press('Enter');
  await page.getByText('you are offline').waitFor();
  await press('Enter');
  await expect.poll(tab).toBe('LIVENOW');
});

test.each([
  ['opens another page', ['ArrowLeft', 'ArrowDown', 'ArrowDown', 'Enter']],
  ['presses the back key', ['Escape']],
  ['presses another key', ['ArrowDown']],
])('the panel of live events does not open late if the viewer %s', async (_, keys) => {
  const { page, press, focus, tab } = await openHome();
  const load = await holdRequests(page, '**/assets/LiveNowSidebar*');
  await press('ArrowLeft', 'ArrowDown', 'Enter', ...keys);
  if (keys.length === 1) expect(await tab()).toBe('LIVENOW');
  const code = page.waitForResponse('**/assets/LiveNowSidebar*.js');
  load();
  await code;
  // Wait: if the panel opened, it would take the focus within this time.
  await page.waitForTimeout(500);
  expect(await focus()).not.toMatch(EVENT);
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('after the last live event has ended, the focus moves to another tab', async () => {
  const { press, focus, tab, isOpen, demo } = await openHome();
  await press('ArrowLeft', 'ArrowDown');
  expect(await tab()).toBe('LIVENOW');
  const body = { events: [], page: 1, totalPages: 0, totalResults: 0 };
  demo.world.faults.add({ path: '/api/v2/event/live', delay: 500, status: 200, body });
  await press('Enter');
  await expect.poll(focus).toMatch(EVENT);
  await expect.poll(tab).toBe('SEARCH');
  await expect.poll(isOpen).toBe(true);
});

test.each([
  ['an error', { status: 500 }],
  ['an empty response', { status: 200, body: null }],
])('after %s, the live events are requested again when the menu opens', async (_, fault) => {
  const path = '/api/v2/event/live';
  const { page, press, demo } = await openHome(({ demo }) =>
    demo.world.faults.add({ path, ...fault }),
  );
  await expect.poll(() => demo.world.log.requestsTo(path).length).toBeGreaterThan(0);
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-HOME]');
  demo.world.faults.clear();
  await press('ArrowLeft');
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]', { timeout: 5000 });
});

test('the panel of live events stays open when an event ends, even if many messages report it', async () => {
  const { page, press, focus, demo } = await turnOn({ hasFakeClock: true });
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]');
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  await expect.poll(focus).toMatch(EVENT);
  const match = await focus();
  const requests = async () => {
    await page.clock.fastForward(5000);
    return demo.world.log.requestsTo('/api/v2/event/live').length;
  };
  // Live events are requested at the start, for the panel, and once the client receives messages.
  await expect.poll(requests).toBeGreaterThan(2);

  demo.world.clock.forward(12 * HOUR);
  demo.world.faults.add({ path: '/api/v2/event/live', status: 503, times: 1 });
  for (let report = 0; report < 20; report++) {
    publish(demo.world, channelOf('events_not_live'), { id: 665920, live: false });
  }
  // Expect two more requests, because the first one fails.
  await expect.poll(requests).toBeGreaterThan(4);
  await expect.poll(focus).not.toBe(match);
  expect(await focus()).toMatch(EVENT);
});

test('the panel of live events stays open below the message that the device is offline', async () => {
  const { page, press, focus, context } = await openHome(undefined, 'webos');
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  await expect.poll(focus).toMatch(EVENT);
  const event = await focus();
  await context.setOffline(true);
  await page.getByText('you are offline').waitFor();
  await expect.poll(focus).not.toBe(event);
  await context.setOffline(false);
  await expect.poll(focus).toBe(event);
});

test('signing out requires a confirmation', async () => {
  const device = await openHome(signIn);
  const { page, press, tab } = device;
  await press('ArrowLeft', ...times(14, 'ArrowDown'), 'Enter');
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LOGOUT]');
  await expect.poll(tab).not.toBe('ACCOUNT');
  await moveFocusTo('-LOGOUT', 'ArrowDown', device);

  const session = () => page.evaluate(() => localStorage.getItem('authToken'));
  const before = await session();
  await press('Enter');
  expect(await page.textContent('dialog')).toBe('Are you sure you want to logout?OKCancel');
  await press('ArrowRight', 'Enter');
  expect([await tab(), await session()]).toEqual(['LOGOUT', before]);
  await press('Enter', 'Escape');
  expect([await tab(), await session()]).toEqual(['LOGOUT', before]);
  await press('Enter', 'Enter');
  await expect.poll(session).not.toBe(before);
});

test('in the browser of a device, closing an error after a panel returns to the tab of the panel', async () => {
  const device = await openHome(signIn, 'webos');
  const { press, focus, tab, demo } = device;
  await press('ArrowLeft', ...times(14, 'ArrowDown'), 'Enter');
  await expect.poll(tab).toBe('HISTORY');
  await moveFocusTo('-LANGUAGE_TOGGLE', 'ArrowDown', device);
  demo.world.faults.add({ method: 'PUT', path: '/api/v2/user/preferences', status: 500 });
  await press('Enter');
  await expect.poll(focus).toContain('LANGUAGE_TOGGLE_OVERLAY');
  await press('ArrowRight', 'Enter');
  await expect.poll(focus).toBe('ALERT_BUTTON_OK');
  await press('Enter');
  await expect.poll(tab).toBe('LANGUAGE_TOGGLE');
});
