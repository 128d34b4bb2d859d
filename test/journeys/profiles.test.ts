import { expect, test } from 'vitest';
import { signIn } from '../signIn';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** The viewer profile of the session that the set holds. */
const viewer = ({ page }: Television) =>
  page.evaluate(() => {
    const [, claims = ''] = (localStorage.getItem('authToken') ?? '').split('.');
    return JSON.parse(atob(claims.replace(/-/g, '+').replace(/_/g, '/'))).pro?.id;
  });

test('who watches is asked first', async () => {
  const set = await turnOn({
    realm: { profileConfiguration: { status: 'ALL' } },
    before: (set) => signIn(set, set.demo.signIn.withPin.email),
  });
  const { page, press, focus, demo } = set;
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-.*-0$/);
  await press('ArrowRight');
  const child = await focus();

  demo.world.faults.add({ method: 'POST', path: '/api/v1/profile/*', status: 500, times: 1 });
  await press('Enter');
  await page.waitForSelector('dialog >> text=Sorry');
  await press('Enter');
  expect(await focus()).toBe(child);

  await press('Enter');
  await page.waitForSelector('text=New films');
  expect(child).toContain(await viewer(set));
});
