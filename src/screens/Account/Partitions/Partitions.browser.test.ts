import { expect, test } from 'vitest';
import { openPartitionsPage } from '../../../../test/partitions';
import { withTelevision } from '../../../../test/television';

withTelevision();

async function openPage() {
  const device = await openPartitionsPage();
  await device.testPage.evaluate(({ renderPartitions }) => renderPartitions());
  return device;
}

const change = (key: string, added: string[], removed: string[]) => ({
  partitionDataToAdd: { [key]: added },
  partitionDataToDelete: { [key]: removed },
});

test('a choice is sent with the displayed type, and the focus stays on the option', async () => {
  const { choose, selectedOptions, focus, service } = await openPage();
  await choose('team1');
  await expect.poll(selectedOptions).toEqual(['team0', 'team1']);
  await choose('region');
  expect(await focus()).toBe('PARTITIONS-region');
  await choose('region1');
  await expect.poll(selectedOptions).toEqual(['region1']);
  await choose('team');
  await choose('team1');
  await expect.poll(selectedOptions).toEqual(['team0']);
  await expect
    .poll(() => service.changes)
    .toEqual([
      change('team-key', ['team1'], []),
      change('region-key', ['region1'], ['region0']),
      change('team-key', [], ['team1']),
    ]);
});

test('a rejected choice is reverted, and the viewer sees a message', async () => {
  const { choose, selectedOptions, focus, page, service, press } = await openPage();
  await choose('team0');
  await expect.poll(selectedOptions).toEqual([]);
  service.status = 503;
  await choose('team1');
  await expect.poll(focus).toBe('DIALOG-OK');
  expect(await page.textContent('dialog')).toMatch(/Sorry, something went wrong.*team 1/);
  expect(await selectedOptions()).toEqual([]);
  await press('Enter');
  await expect.poll(focus).toBe('PARTITIONS-team1');
});

test('the viewer can retry if the partitions fail to load', async () => {
  const { page, service, press, testPage } = await openPartitionsPage();
  service.status = 503;
  await testPage.evaluate(({ renderPartitions }) => renderPartitions());
  await page.getByText('Try Again').waitFor();
  service.status = 200;
  await press('ArrowDown', 'Enter');
  await page.locator('[data-focus-key=PARTITIONS-team0]').waitFor();
});
