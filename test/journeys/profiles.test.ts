import { expect, test } from 'vitest';
import { accountsOf } from '../../demo/people/accounts';
import { moveFocusTo } from '../playing';
import { signIn } from '../signIn';
import { setVisibility, type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** Returns the id of the current profile, as it is stored in the session. */
const getProfileId = ({ page }: Television) =>
  page.evaluate(() => {
    const [, claims = ''] = (localStorage.getItem('authToken') ?? '').split('.');
    return JSON.parse(atob(claims.replace(/-/g, '+').replace(/_/g, '/'))).pro?.id;
  });

/** Sets the PIN 1357, as if that had been done on another device. */
function setPin({ demo }: Television, { id }: { id: string }) {
  const account = accountsOf(demo).get(id);
  if (!account) throw new Error('The account is missing');
  account.profilePin = '1357';
}

test('the profile of an adult requires the PIN, and that of a child does not', async () => {
  const device = await turnOn({
    realm: { profileConfiguration: { status: 'ALL' } },
    before: (device) => signIn(device, device.demo.signIn.withPin.email),
  });
  const { page, press, focus, demo } = device;
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-.*-0$/);
  const adult = await focus();
  await press('ArrowRight');
  const child = await focus();

  // Select a profile and press the back key. The selection must be cancelled without a dialog.
  const opening = { method: 'POST', path: '/api/v1/profile/*', times: 1 };
  demo.world.faults.add({ ...opening, delay: 500 });
  await press('Enter', 'Escape');

  // Let the selection fail. The focus must stay on the profile.
  demo.world.faults.add({ ...opening, status: 500 });
  await press('Enter');
  await page.waitForSelector('dialog >> text=Sorry');
  await press('Enter');
  expect(await focus()).toBe(child);

  await press('Enter');
  await page.waitForSelector('text=Big adventures');
  expect(child).toContain(await getProfileId(device));

  const openProfiles = async () => {
    await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
    await moveFocusTo('SIDE_NAV_BAR-SELECT_PROFILE', 'ArrowDown', device);
    await press('Enter');
    await expect.poll(focus).toBe(adult);
  };
  await openProfiles();
  // Cancel another selection. When its late response arrives, the client must return to the profile that
  // was used before.
  demo.world.faults.add({ ...opening, delay: 500 });
  const requests = () =>
    demo.world.log.entries.filter(({ path }) => path.startsWith('/api/v1/profile/')).length;
  const before = requests();
  await press('ArrowRight', 'Enter', 'Escape');
  await expect.poll(requests).toBe(before + 2);
  expect(await focus()).toBe(child);
  await press('Escape');
  await expect.poll(focus).toContain('Home-');

  await openProfiles();
  await press('Enter');
  await expect.poll(focus).toBe('PIN_INPUT1');
  await page.keyboard.type('2468');
  // Make sure that the digits are removed in standby.
  await setVisibility(device, 'hidden');
  await setVisibility(device, 'visible');
  await expect.poll(focus).toBe('PIN_INPUT1');
  await page.keyboard.type('2468');
  await press('Enter');
  await expect.poll(focus).toContain('Home-');
  expect(adult).toContain(await getProfileId(device));

  setPin(device, demo.signIn.withPin);
  await openProfiles();
  // The PIN has changed on another device, so the client must ask for it, also if the service rejects the
  // old one with another status than 403, or without a clear reason.
  for (const [status, ...messages] of [
    [400, 'zidudPinMustBeValid'],
    [400, 'invalidPin'],
    [401],
    [422, 'errorOccurredPleaseTryAgain'],
  ] as [number, ...string[]][]) {
    demo.world.faults.add({ ...opening, status, body: { messages }, times: undefined });
    await press('Enter');
    await expect.poll(focus).toBe('PIN_INPUT1');
    demo.world.faults.clear();
    await press('Escape');
    await expect.poll(focus).toBe(adult);
  }
  await press('ArrowUp', 'Enter');
  await expect.poll(focus).toBe('PIN_INPUT1');
  await page.keyboard.type('1357');
  await press('Enter');
  await expect.poll(focus).toBe('PROFILE_OPTION-name');
});

test('only the main profile of a new account has to be edited before its first use', async () => {
  const device = await turnOn({
    realm: { profileConfiguration: { status: 'ALL', maxAvailable: 5 } },
    before: (device) => signIn(device, device.demo.signIn.withoutProfiles.email),
  });
  const { page, press, focus, demo } = device;
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-.*-0$/);
  const main = await focus();
  await press('ArrowRight', 'Enter');
  await expect.poll(focus).toBe('PROFILE_OPTION-name');
  await press('A', 'd', 'a', 'Enter', 'ArrowRight', 'Enter');
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-.*-1$/);
  await press('Enter');
  await expect.poll(focus).toContain('Home-');

  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('SIDE_NAV_BAR-SELECT_PROFILE', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toBe(main);
  setPin(device, demo.signIn.withoutProfiles);
  await press('Enter');
  await expect.poll(focus).toBe('PIN_INPUT1');
  await page.keyboard.type('1357');
  await press('Enter');
  await expect.poll(focus).toBe('PROFILE_OPTION-name');
  demo.world.faults.add({ method: 'GET', path: '/api/v1/profile', status: 500 });
  await press('ArrowRight', 'Enter');
  await expect.poll(focus).toBe(main);
  await press('Enter');
  await expect.poll(focus).toContain('Home-');
});
