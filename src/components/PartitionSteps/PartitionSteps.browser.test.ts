import { expect, test } from 'vitest';
import { openChooser } from '../../../test/chooser';
import { withTelevision } from '../../../test/television';

withTelevision();

test('the first time, the viewer goes from type to type, and one press is enough for the only one', async () => {
  const { choose, chosen, page, scene, told } = await openChooser();
  await scene.evaluate(({ openSteps }) => openSteps({ mode: 'GRID', columns: 4 }));
  await choose('team2');
  await page.getByText('Continue').click();
  await choose('region3');
  const [sent = ''] = await told();
  expect(JSON.parse(sent)).toEqual({
    partitionDataToAdd: { 'team-key': ['team0', 'team2'], 'region-key': ['region3'] },
    partitionDataToDelete: {},
  });

  await page.getByText('Go Back').click();
  await expect.poll(chosen).toEqual(['team0', 'team2']);
});

test('a choice that is edited in one column is sent by a button, and only where it differs', async () => {
  const { choose, page, platform, scene, told } = await openChooser();
  await scene.evaluate(({ openSteps }) => openSteps({ mode: 'COLUMN', isEditingMode: true }));
  const save = page.getByText('Save');
  await save.click();
  expect(await told()).toEqual([]);

  await choose('team0');
  // One type is open at a time, or none.
  await choose('team');
  await choose('region');
  await choose('region2');
  await save.click();
  const [sent = ''] = await told();
  expect(JSON.parse(sent)).toEqual({
    partitionDataToAdd: { 'team-key': [], 'region-key': ['region2'] },
    partitionDataToDelete: { 'team-key': ['team0'], 'region-key': ['region0'] },
  });
  // What the service holds now is what the next change is compared with.
  await expect.poll(() => platform.read).toHaveLength(2);
});

test('more options come once the focus is among the last five', async () => {
  const { page, platform, scene } = await openChooser();
  await scene.evaluate(({ openSteps }) => openSteps({ mode: 'GRID', columns: 10 }));
  const option = (index: number) => page.locator(`[data-focus-key=PARTITIONS-team${index}]`);
  await option(14).focus();
  expect(platform.read).toEqual(['/partition']);
  await option(15).focus();
  await option(29).waitFor();
  expect(platform.read).toEqual(['/partition', '/partition/team/options']);
});
