import { expect, test } from 'vitest';
import { goOnTo } from '../playing';
import { signIn } from '../signIn';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('the PIN of the profiles is lifted by who knows it, and by nobody who leaves before the answer', async () => {
  const set = await turnOn({
    realm: { profileConfiguration: { status: 'ALL' } },
    before: (set) => signIn(set, set.demo.signIn.withPin.email),
  });
  const { page, press, focus, demo } = set;
  const { faults, log } = demo.world;
  const pin = { method: 'PUT', path: '/api/v1/profile/pin', times: 1 };
  const enterPin = async (digits: string) => {
    await expect.poll(focus).toBe('PIN_INPUT1');
    await page.keyboard.type(digits);
    await press('Enter');
  };
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-.*-0$/);
  await press('Enter');
  await enterPin('2468');
  await expect.poll(focus).toContain('Home-');

  await goOnTo('SIDE_NAV_BAR', 'ArrowLeft', set);
  await goOnTo('-ACCOUNT', 'ArrowDown', set);
  await press('Enter');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-HISTORY');
  await goOnTo('-PREFERENCES', 'ArrowDown', set);
  await press('Enter');
  await expect.poll(focus).toBe('TOGGLE_LOCK');

  await press('Enter');
  await enterPin('1357');
  await page.waitForSelector('text=Invalid Pin');
  // The keys of the remote alone: 2, 4, 6, 8, and the button that comes to them.
  await press('ArrowRight', 'Enter', 'ArrowDown', 'ArrowLeft', 'Enter');
  await press('ArrowRight', 'ArrowRight', 'Enter', 'ArrowDown', 'ArrowLeft', 'Enter');
  await expect.poll(focus).toBe('PIN_INPUTsubmit');
  faults.add({ ...pin, delay: 1500 });
  await press('Enter', 'Escape');
  await expect.poll(focus).toBe('TOGGLE_LOCK');
  // Lifted after all, and then set again.
  const asked = () => log.on(pin.path).map(({ body }) => body);
  await expect.poll(asked).toEqual([{}, { pin: '2468' }]);
  await page.waitForSelector('text=Disable PIN Protection');

  await press('Enter');
  faults.add({ ...pin, status: 500 });
  await enterPin('2468');
  await page.waitForSelector('text=Sorry, something went wrong');
  // The same PIN may be sent again.
  await press('Enter');
  await page.waitForSelector('text=Enable PIN Protection');
  await expect.poll(focus).toBe('TOGGLE_LOCK');
});
