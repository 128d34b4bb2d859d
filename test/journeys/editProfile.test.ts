import { expect, test } from 'vitest';
import { moveFocusTo } from '../playing';
import { getAccount, signIn } from '../signIn';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('a profile is created with an avatar and a language, and deleted while it is in use', async () => {
  const device = await turnOn({
    realm: { profileConfiguration: { status: 'ALL' } },
    async before(device) {
      await device.page.setViewportSize({ width: 960, height: 540 });
      await signIn(device);
    },
  });
  const { page, press, confirm, focus, demo } = device;
  const sent = (method: string, path: string) =>
    demo.world.log.requestsTo(`/api/v1/profile${path}`, method).at(-1)?.body;
  await page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('CREATE_PROFILE', 'ArrowRight', device);
  await press('Enter');
  await expect.poll(focus).toBe('PROFILE_OPTION-name');
  await press('Z', 'o', 'e', 'Enter', 'ArrowDown', 'Enter');
  await expect.poll(focus).toContain('/avatars/1.svg');
  await press('ArrowRight', 'Enter');
  await expect.poll(focus).toBe('PROFILE_OPTION-avatar');
  await press('ArrowRight', 'Enter');
  // The new profile has the focus. It is the fourth one.
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-.*-3$/);
  const zoeKey = (await focus()) ?? '';
  const zoeId = zoeKey.slice('SELECT_PROFILE-'.length, -'-3'.length);
  expect(sent('POST', '')).toMatchObject({
    displayName: 'Zoe',
    avatar: expect.stringContaining('/avatars/2.svg'),
  });

  // Let the service not find the new profile yet. The editor must open and save it all the same.
  const path = `/api/v1/profile/${zoeId}`;
  demo.world.faults.add({ method: 'GET', path, status: 404, times: 2 });
  await press('ArrowUp', 'Enter');
  await moveFocusTo('displayLanguage', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toBe('SLIDEOUT_OPTION-en_US-0');
  await press('ArrowDown', 'Enter', 'ArrowRight', 'Enter');
  await expect.poll(focus).toBe(zoeKey);
  expect(sent('PUT', `/${zoeId}`)).toMatchObject({ preferences: { language: 'de_DE' } });

  await press('Enter');
  await page.waitForSelector('[data-focus-key^=Home-]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('SELECT_PROFILE', 'ArrowDown', device);
  await press('Enter');
  await moveFocusTo(zoeId, 'ArrowRight', device);
  await press('ArrowUp', 'Enter');
  await moveFocusTo('deleteProfile', 'ArrowDown', device);
  // An impatient second press doesn't confirm the deletion.
  await press('Enter', 'Enter');
  expect(await focus()).toMatch(/^DIALOG/);
  await confirm();
  await page.locator(`[data-focus-key="${zoeKey}"]`).waitFor({ state: 'detached' });
  // The deleted profile was in use, so the viewer has to choose another one.
  await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
  // Set a PIN, as if on another device. The editor must ask for it.
  getAccount(device).profilePin = '1357';
  await press('ArrowUp', 'Enter');
  await expect.poll(focus).toBe('PIN_INPUT1');
  await press('Escape');
  await expect.poll(focus).toMatch(/^SELECT_PROFILE/);
  await press('Escape');
  await expect.poll(focus).toMatch(/^DIALOG/);
});
