import { expect, test } from 'vitest';
import { moveFocusTo, moveFocusToRow } from '../playing';
import { signIn } from '../signIn';
import { turnOn, withTelevision } from '../television';

withTelevision();

test('after a team is selected, its matches come first on Home, and the history still opens', async () => {
  const device = await turnOn({
    realm: {
      partitionSettings: { status: 'PARTITIONED' },
      optionalPartitionsStatus: 'ENABLED',
    },
    before: signIn,
  });
  const { page, press, focus } = device;
  await page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-HISTORY');
  await moveFocusTo('-PARTITIONS', 'ArrowDown', device);
  await press('Enter');
  await expect.poll(focus).toBe('PARTITIONS-port-sable');
  await press('Enter');
  await page.getByLabel('Port Sable selected').waitFor();

  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-HISTORY', 'ArrowUp', device);
  await press('Enter');
  await expect.poll(focus).toMatch(/^HISTORY_VIDEO_CARD-/);
  await press('Escape');
  await expect.poll(focus).toBe('SIDE_NAV_BAR-ACCOUNT');
  await press('ArrowRight');
  await moveFocusToRow('upcoming', device);
  expect(await page.locator(':focus').getAttribute('aria-label')).toMatch(/Port Sable( |$)/);
});
