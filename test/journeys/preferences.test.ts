import { expect, test } from 'vitest';
import { accountsOf } from '../../demo/people/accounts';
import { moveFocusTo } from '../playing';
import { signIn } from '../signIn';
import { restartFromHome, type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** Opens Home with the profile of an adult, which requires the PIN. */
async function openHome() {
  const device = await turnOn({
    realm: { profileConfiguration: { status: 'ALL' } },
    before: (device) => signIn(device, device.demo.signIn.withPin.email),
  });
  await expect.poll(device.focus).toMatch(/^SELECT_PROFILE-.*-0$/);
  await device.press('Enter');
  await enterPin('2468', device);
  await expect.poll(device.focus).toContain('Home-');
  return device;
}

async function enterPin(digits: string, { page, press, focus }: Television) {
  await expect.poll(focus).toBe('PIN_INPUT1');
  await page.keyboard.type(digits);
  await press('Enter');
}

async function openPreferences(device: Television) {
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(device.focus).toBe('SIDE_NAV_BAR-HISTORY');
  await moveFocusTo('-PREFERENCES', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(device.focus).toBe('TOGGLE_LOCK');
}

const pin = { method: 'PUT', path: '/api/v1/profile/pin', times: 1 };

test('removing the PIN requires the PIN, and is undone if the viewer leaves before the response', async () => {
  const device = await openHome();
  const { page, press, focus, demo } = device;
  const { faults, log } = demo.world;
  await openPreferences(device);

  await press('Enter');
  await enterPin('1357', device);
  await page.waitForSelector('text=Invalid Pin');
  // Enter 2, 4, 6 and 8 on the displayed keypad, with the arrow keys and select.
  await press('ArrowRight', 'Enter', 'ArrowDown', 'ArrowLeft', 'Enter');
  await press('ArrowRight', 'ArrowRight', 'Enter', 'ArrowDown', 'ArrowLeft', 'Enter');
  await expect.poll(focus).toBe('PIN_INPUTsubmit');
  faults.add({ ...pin, delay: 1500 });
  await press('Enter', 'Escape');
  await expect.poll(focus).toBe('TOGGLE_LOCK');
  // The service has removed the PIN all the same. The client must set it again.
  const pinRequests = () => log.requestsTo(pin.path).map(({ body }) => body);
  await expect.poll(pinRequests).toEqual([{}, { pin: '2468' }]);
  await page.waitForSelector('text=Disable PIN Protection');

  await press('Enter');
  faults.add({ ...pin, status: 500 });
  await enterPin('2468', device);
  await page.waitForSelector('text=Sorry, something went wrong');
  // Submit the same PIN again.
  await press('Enter');
  await page.waitForSelector('text=Enable PIN Protection');
  await expect.poll(focus).toBe('TOGGLE_LOCK');
});

test('a PIN can be set if the service sends no `pinProtection` without one', async () => {
  const device = await openHome();
  const { page, press, demo } = device;
  const account = accountsOf(demo).get(demo.signIn.withPin.id);
  if (!account) throw new Error('The account is missing');
  account.profilePin = undefined;
  const body = { items: account.profiles };
  demo.world.faults.add({ method: 'GET', path: '/api/v1/profile', status: 200, body });
  await openPreferences(device);
  await press('Enter');
  // The first press only updates the switch.
  await page.waitForSelector('text=Enable PIN Protection');
  await press('Enter');
  await enterPin('1357', device);
  await page.waitForSelector('text=Disable PIN Protection');
  expect(account.profilePin).toBe('1357');
});

test('the PIN cannot be changed before the client knows whether there is one', async () => {
  const device = await openHome();
  const { page, press, focus, demo } = device;
  const { faults, log } = demo.world;
  faults.add({ method: 'GET', path: '/api/v1/profile', status: 500 });
  await restartFromHome(device);
  await page.waitForSelector('[data-focus-key^=Home-]:focus');
  await openPreferences(device);
  const label = () => page.getAttribute('[data-focus-key=TOGGLE_LOCK]', 'aria-label');
  expect(await label()).toBe('PIN Protection');
  await press('Enter');
  await page.waitForSelector('dialog >> text=Sorry');
  await press('Enter');
  await expect.poll(focus).toBe('TOGGLE_LOCK');

  faults.clear();
  await press('Enter');
  await expect.poll(label).toBe('Disable PIN Protection, ON');
  expect(await focus()).toBe('TOGGLE_LOCK');
  await press('Enter');
  await enterPin('9999', device);
  await page.waitForSelector('text=Invalid Pin');
  expect(log.requestsTo(pin.path)).toEqual([]);
});
