import { expect, test } from 'vitest';
import { HOUR } from '../../demo/core/clock';
import { channelOf, publish } from '../../demo/families/realtime';
import { moveFocusTo, moveFocusToRow } from '../playing';
import type { BuiltPlatform } from '../setup';
import { signIn } from '../signIn';
import { type Television, turnOn, withTelevision } from '../television';
import { waitForRender } from '../waiting';

withTelevision();

const TAB = 'SIDE_NAV_BAR-';
const EVENT = /^SIDE_NAV_BARLIVE_NOW/;

const menu = ({ page, focus }: Television) => ({
  /** Whether the titles of the tabs are uncovered. */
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

async function home(before?: (device: Television) => unknown, platform?: BuiltPlatform) {
  const device = await turnOn({ before, platform });
  await device.page.waitForSelector('text=New films');
  await device.page.waitForSelector('[data-focus-key]:focus');
  return { ...device, ...menu(device) };
}

test('the menu opens on the way to it and closes on the way back, and ends above and below', async () => {
  const { page, press, focus, tab, isOpen, demo } = await home();
  const card = await focus();
  await press('ArrowLeft');
  expect(await tab()).toBe('HOME');
  await expect.poll(isOpen).toBe(true);
  await press('ArrowUp', 'ArrowUp');
  expect(await tab()).toBe('SEARCH');

  // Faster than anything could be drawn: no tab is passed over.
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

  // The shown screen loads anew, and begins at its beginning.
  const asked = () =>
    demo.world.log.requestsTo('/api/v4/content/home').filter(({ query }) => !query.lastSeen).length;
  const before = asked();
  const renewed = page.waitForResponse(/content\/home\?/);
  await press('ArrowRight', 'ArrowLeft', 'ArrowLeft', 'Enter');
  await renewed;
  await waitForRender(page);
  await expect.poll(focus).toBe(card);
  expect(asked()).toBe(before + 1);

  // Sections follow each other, and the shown one gives the focus back to its content.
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
    // Whoever is impatient does not end in the menu. Some sections have a hero above their rows.
    const goDown = async () => {
      await press('ArrowDown');
      return focus();
    };
    await expect.poll(goDown, { interval: 250 }).toContain(`VIDEO_LIST-${section}`);
  }
});

test.each(['androidtv', 'webos'] as const)(
  'on %s the menu follows the page: its mark stays in sight, and the way into the menu leads to it',
  async (platform) => {
    const { page, press, focus, tab } = await home(undefined, platform);
    /** The tabs with a mark, and whether they stand between the logo and the account. */
    const marked = () =>
      page.$$eval('[data-focus-key^=SIDE_NAV_BAR-]', (tabs) => {
        const end = tabs.at(-1)?.getBoundingClientRect().top ?? 0;
        const isMark = (view: Element) =>
          view.checkVisibility() && parseFloat(getComputedStyle(view).borderBottomWidth) > 0;
        const isInSight = (view: Element) => {
          const { top, bottom } = view.getBoundingClientRect();
          return top >= 0.25 * innerHeight && bottom <= end;
        };
        return tabs
          .filter((view) => [...view.querySelectorAll('*')].some(isMark))
          .map((view) => [view.getAttribute('data-focus-key'), isInSight(view)]);
      });

    for (const section of ['film', 'kids']) {
      await press('ArrowLeft');
      expect(await tab()).toBe('HOME');
      while ((await tab()) !== section.toUpperCase()) await press('ArrowDown');
      await press('Enter');
      await expect.poll(focus).toMatch(/^CustomSection|VIDEO_LIST/);
      // The viewer looks at what comes after the last page, and leaves the menu again.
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

test('on a page without a tab, the way into the menu leads to its beginning, whatever was open before', async () => {
  const device = await home();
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

test('in the browser of a set, too, the focus waits outside the menu for a slow page', async () => {
  const { press, focus, tab, demo } = await home(undefined, 'webos');
  demo.world.faults.add({ path: '/api/v4/content/guide', delay: 60_000 });
  await press('ArrowLeft', 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(focus).toBe('HIDDEN_FORCE_FOCUS');
  // Whoever is impatient opens nothing else.
  await press('Enter', 'ArrowDown', 'ArrowLeft');
  expect(await tab()).toBe('GUIDE');
});

test('the menu shows whole tabs alone, also on a small screen', async () => {
  const { page } = await home(({ page }) => page.setViewportSize({ width: 960, height: 540 }));
  /** How much of each tab is seen. */
  const shares = await page.$$eval('[data-focus-key^=SIDE_NAV_BAR-]', (tabs) =>
    tabs.map((tab) => {
      let frame: Element | null = tab;
      while (frame && getComputedStyle(frame).overflowY !== 'hidden') frame = frame.parentElement;
      const { top, bottom, height } = tab.getBoundingClientRect();
      const shown = frame?.getBoundingClientRect() ?? { top: 0, bottom: 0 };
      return (Math.min(bottom, shown.bottom) - Math.max(top, shown.top)) / height;
    }),
  );
  expect(shares.filter((share) => share === 1)).toHaveLength(5);
  // Next to nothing, where the last one fades out.
  expect(shares.filter((share) => share > 0.2 && share < 1)).toEqual([]);
});

test('a menu that cannot be had comes as soon as it can, and the focus is never lost meanwhile', async () => {
  const path = '/api/v2/navigation/*';
  const device = await home(({ demo }) => demo.world.faults.add({ path, status: 503 }));
  const { press, focus, tab, demo } = device;
  const first = await focus();
  await press('ArrowLeft', 'ArrowUp', 'ArrowLeft');
  expect(await focus()).toBe(first);

  demo.world.faults.clear();
  const lookForMenu = async () => {
    await press('ArrowLeft');
    return tab();
  };
  await expect.poll(lookForMenu).toBe('HOME');
});

test('what is live opens beside the menu, pages, and closes on back and towards the menu', async () => {
  const { page, press, focus, tab, demo } = await home();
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

test('the viewer stays in the menu while a page comes late, and when what is live cannot be shown', async () => {
  const { page, context, press, focus, tab, demo } = await home();
  demo.world.faults.add({ path: '/api/v4/content/film', delay: 700 });
  await press('ArrowLeft', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(focus).toBe('HIDDEN_FORCE_FOCUS');
  await press('ArrowLeft');
  expect(await tab()).toBe('FILM');
  await press('ArrowUp', 'ArrowUp');
  await page.waitForSelector('[data-focus-key^=VIDEO_LIST-film]');
  // A page that takes the focus does so within this time.
  await page.waitForTimeout(300);
  expect(await tab()).toBe('LIVENOW');

  // The code of the panel hasn't been loaded yet.
  await context.setOffline(true);
  await press('Enter');
  await page.getByText('you are offline').waitFor();
  await press('Enter');
  await expect.poll(tab).toBe('LIVENOW');
});

test('where nothing is live any more, the focus goes to a tab that is there', async () => {
  const { press, focus, tab, isOpen, demo } = await home();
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
  ['refuses', { status: 500 }],
  ['sends nothing', { status: 200, body: null }],
])('what is live is asked for again with the menu when the service first %s', async (_, fault) => {
  const path = '/api/v2/event/live';
  const { page, press, demo } = await home(({ demo }) => demo.world.faults.add({ path, ...fault }));
  await expect.poll(() => demo.world.log.requestsTo(path).length).toBeGreaterThan(0);
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-HOME]');
  demo.world.faults.clear();
  await press('ArrowLeft');
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]', { timeout: 5000 });
});

test('what is live stays open when a match ends, however often that is reported', async () => {
  const { page, press, focus, demo } = await turnOn({ hasFakeClock: true });
  await page.waitForSelector('[data-focus-key=SIDE_NAV_BAR-LIVENOW]');
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  await expect.poll(focus).toMatch(EVENT);
  const match = await focus();
  const requests = async () => {
    await page.clock.fastForward(5000);
    return demo.world.log.requestsTo('/api/v2/event/live').length;
  };
  // At start-up, for the panel, and once messages arrive.
  await expect.poll(requests).toBeGreaterThan(2);

  demo.world.clock.forward(12 * HOUR);
  demo.world.faults.add({ path: '/api/v2/event/live', status: 503, times: 1 });
  for (let report = 0; report < 20; report++) {
    publish(demo.world, channelOf('events_not_live'), { id: 665920, live: false });
  }
  // The first request fails.
  await expect.poll(requests).toBeGreaterThan(4);
  await expect.poll(focus).not.toBe(match);
  expect(await focus()).toMatch(EVENT);
});

test('what is live stays open under the message that the device is offline', async () => {
  const { page, press, focus, context } = await home(undefined, 'webos');
  await press('ArrowLeft', 'ArrowDown', 'Enter');
  await expect.poll(focus).toMatch(EVENT);
  const event = await focus();
  await context.setOffline(true);
  await page.getByText('you are offline').waitFor();
  await expect.poll(focus).not.toBe(event);
  await context.setOffline(false);
  await expect.poll(focus).toBe(event);
});

/** The set has kept the session of the demo account. */
test('signing out asks first', async () => {
  const device = await home(signIn);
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

test('in the browser of a device, too, a message after a panel leads back to the tab that opened it', async () => {
  const device = await home(signIn, 'webos');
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
