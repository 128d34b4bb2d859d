/*
 * Plays through the selection of teams and regions in a rendered page, and compares what is
 * submitted or requested with what was pressed. The same starting options serve the first
 * selection and later editing, so the tests show how the submitted change differs between the two
 * modes.
 */
import { expect, test } from 'vitest';
import { openPartitionsPage } from '../../../test/partitions';
import { withTelevision } from '../../../test/television';

withTelevision();

test('the first time, the viewer chooses type by type, and a type with a single choice needs only one press', async () => {
  const { choose, selectedOptions, page, testPage, takeRecords } = await openPartitionsPage();
  await testPage.evaluate(({ renderSteps }) => renderSteps({ mode: 'GRID', columns: 4 }));
  await choose('team2');
  await page.getByText('Continue').click();
  await choose('region3');
  // No second press of Continue comes before this: choosing the region submits by itself.
  const [changes = ''] = await takeRecords();
  // The first time, the whole selection counts as added. Nobody pressed team0 here, but it is
  // listed beside team2, and nothing is listed as removed.
  expect(JSON.parse(changes)).toEqual({
    partitionDataToAdd: { 'team-key': ['team0', 'team2'], 'region-key': ['region3'] },
    partitionDataToDelete: {},
  });

  await page.getByText('Go Back').click();
  await expect.poll(selectedOptions).toEqual(['team0', 'team2']);
});

test('an edited choice in one column is sent when the viewer presses Save, with the changes alone', async () => {
  const { choose, page, service, testPage, takeRecords } = await openPartitionsPage();
  await testPage.evaluate(({ renderSteps }) =>
    renderSteps({ mode: 'COLUMN', isEditingMode: true }),
  );
  const save = page.getByText('Save');
  await save.click();
  expect(await takeRecords()).toEqual([]);

  // Since team0 is selected at the start, this press removes it.
  await choose('team0');
  // Close the list of teams, and then open the list of regions.
  await choose('team');
  await choose('region');
  await choose('region2');
  await save.click();
  const [changes = ''] = await takeRecords();
  expect(JSON.parse(changes)).toEqual({
    partitionDataToAdd: { 'team-key': [], 'region-key': ['region2'] },
    partitionDataToDelete: { 'team-key': ['team0'], 'region-key': ['region0'] },
  });
  // After saving, the client must load the selection again, because later changes are compared with it.
  await expect.poll(() => service.requests).toHaveLength(2);
});

test('more options are loaded when the focus reaches the last five', async () => {
  const { page, service, testPage } = await openPartitionsPage();
  await testPage.evaluate(({ renderSteps }) => renderSteps({ mode: 'GRID', columns: 10 }));
  const option = (index: number) => page.locator(`[data-focus-key=PARTITIONS-team${index}]`);
  // The first page ends at team19, so the margin of five starts at index 20 - 5 = 15, and index 14
  // is still outside it.
  await option(14).focus();
  expect(service.requests).toEqual(['/partition']);
  await option(15).focus();
  await option(29).waitFor();
  expect(service.requests).toEqual(['/partition', '/partition/team/options']);
});
