import { expect, test } from 'vitest';
import { labels } from '../../demo/labels/labels';
import { realmChangesOf } from '../../demo/records/realmDocument';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

const SIGN_IN = 'WELCOME_SCREEN_LOGIN_BUTTON';
const UPCOMING = '/api/v2/event/upcoming';

/** Opens the client with the welcome screen, which is displayed if guests can't watch anything. */
async function openWelcomeScreen(settings: object, before?: (device: Television) => void) {
  const device = await turnOn({
    before(device) {
      realmChangesOf(device.demo).current = { fullGuestAccess: 'DISALLOWED', ...settings };
      before?.(device);
    },
  });
  await expect.poll(device.focus).toBe(SIGN_IN);
  return { ...device, countEventRequests: () => device.demo.world.log.requestsTo(UPCOMING).length };
}

test('a guest can sign in or select an upcoming event, even if the events fail to load at first', async () => {
  const { page, press, focus, countEventRequests } = await openWelcomeScreen({}, ({ demo }) =>
    demo.world.faults.add({ path: UPCOMING, status: 503, times: 1 }),
  );
  await page.waitForSelector('[data-focus-key^=GUEST_EVENT_CARD]');
  expect([await focus(), countEventRequests()]).toEqual([SIGN_IN, 2]);

  await press('ArrowRight', 'ArrowDown');
  const event = await focus();
  expect(event).toMatch(/^GUEST_EVENT_CARD-\d+$/);
  await press('ArrowLeft');
  expect(await focus()).toBe(SIGN_IN);
  await press('ArrowUp');
  expect(await focus()).toBe('LANGUAGE_TOGGLE-welcomePage');
  await press('ArrowLeft', 'ArrowRight');
  expect(await focus()).toBe(event);

  // Select the event. The viewer has to sign in first, and can return with the back key.
  await press('Enter');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');
  await press('Escape');
  await expect.poll(focus).toBe(event);
  await press('Escape');
  expect(await page.textContent('dialog')).toContain('Are you sure you want to exit?');
});

test('upcoming events are not requested if the tenant hides them from guests', async () => {
  const { page, press, focus, countEventRequests } = await openWelcomeScreen({
    allowGuestSchedule: false,
  });
  await page.waitForSelector('text=Welcome to Corvane');
  await press('ArrowRight');
  expect(await focus()).toBe(SIGN_IN);
  expect([countEventRequests(), await page.getByTestId('events-list').count()]).toEqual([0, 0]);
});

test('if the service lacks the language of the device, the dates, the language button and the keyboard have that of the texts', async () => {
  const realmLanguages = [
    { language: 'de', region: 'DE' },
    { language: 'fr', region: 'FR' },
  ];
  const body = {
    default_locale: 'de_DE',
    selected_locale: 'de_DE',
    translations: { de_DE: labels.de_DE },
  };
  const { page, press, focus, demo } = await openWelcomeScreen({ realmLanguages }, ({ demo }) =>
    demo.world.faults.add({ path: '/api/v2/label', status: 200, body }),
  );
  const event = page.locator('[data-focus-key^=GUEST_EVENT_CARD]').first();
  expect(await event.textContent()).toMatch(/(Sams|Sonn|Mon|Diens|Donners|Frei)tag|Mittwoch/);
  await press('ArrowUp');
  expect(await focus()).toBe('LANGUAGE_TOGGLE-welcomePage');
  expect(await page.textContent(':focus')).toBe('DE');

  await press('ArrowDown', 'Enter');
  await expect.poll(focus).toBe('PIN_LOGIN_GO_TO_EMAIL_BUTTON');
  await press('Enter');
  await page.waitForSelector('input');
  await press('Enter');
  expect(await page.textContent('dialog')).toContain('qwertz');

  // Requests must still contain the language of the device, in case the service has other texts in it.
  const [request] = demo.world.log.requestsTo(UPCOMING);
  expect(request?.headers['accept-language']).toBe('en-US');
});

test('the language button is hidden if the service has only one language', async () => {
  const realmLanguages = [{ language: 'en', region: 'US' }];
  const { press, focus } = await openWelcomeScreen({ realmLanguages });
  await press('ArrowUp');
  expect(await focus()).toBe(SIGN_IN);
});
