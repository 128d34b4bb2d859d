import { expect, test } from 'vitest';
import { openHousehold, viewer } from '../../../../test/household';
import { withTelevision } from '../../../../test/television';

withTelevision();

/** What is known of Theo, to be changed. */
async function open(status = 200) {
  const others = [
    { ...viewer, profileId: 'robin', category: 'MAIN' },
    { ...viewer, profileId: 'mila' },
  ];
  const set = await openHousehold([...others, viewer]);
  const { page, focus, profiles } = set;
  const platform = { status, isReady: Promise.resolve() };
  await page.route('**/profile/theo', async (route) => {
    await platform.isReady;
    await route.fulfill({ status: platform.status, json: viewer });
  });
  await expect.poll(focus).toBe('SELECT_PROFILE-robin-0');
  await profiles.evaluate(({ navigateToEditor }) =>
    navigateToEditor({ id: 'theo', editType: 'edit' }),
  );
  await expect.poll(focus).toBe('PROFILE_OPTION-name');
  return {
    ...set,
    platform,
    /** A field with what it holds, as it is spoken. */
    field: (label: string) =>
      page.locator(`[data-focus-key=PROFILE_OPTION-${label}]`).getAttribute('aria-label'),
    screen: () => profiles.evaluate(({ getActiveSceneName }) => getActiveSceneName()),
  };
}

test.each([
  ['the back key', ['Escape'], 'Deutsch (Deutschland)'],
  ['a choice', ['ArrowDown', 'Enter'], 'Français'],
])('a panel begins with what is in force, and %s closes it', async (_, keys, language) => {
  const { press, focus, field } = await open();
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(focus).toBe('SLIDEOUT_OPTION-de_DE-1');
  await press('ArrowLeft', 'ArrowRight', ...keys);
  await expect.poll(focus).toBe('PROFILE_OPTION-displayLanguage');
  expect(await field('displayLanguage')).toBe(`Display Language, ${language}`);
});

test('only what the viewer chooses is changed', async () => {
  const { page, press, focus } = await open();
  const sent = page.waitForRequest((request) => request.method() === 'PUT');
  await press('x', 'Escape', 'ArrowRight', 'Enter');
  const { displayName, preferences } = (await sent).postDataJSON();
  expect({ displayName, preferences }).toEqual({
    displayName: 'Theox',
    preferences: viewer.preferences,
  });
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-theo/);
});

test('a name that is too long is called so, and gives way to the one before', async () => {
  const { page, press, field } = await open();
  await press('x');
  await page.keyboard.insertText('x'.repeat(64));
  await press('Escape', 'ArrowRight', 'Enter');
  expect(await page.textContent('dialog h2')).toBe('Name Too Many Characters');
  await press('Enter', 'y', 'Enter');
  expect(await page.textContent('dialog h2')).toBe('Name Too Many Characters');
  await expect.poll(() => field('name')).toBe('Name, Theo');
});

test('a blank name cannot be saved, and gives way to the one before', async () => {
  const { page, press, focus, field } = await open();
  const blank = Array<string>('Theox'.length).fill('Backspace');
  await press('x', 'Escape', ...blank, 'Escape', 'ArrowRight', 'Enter');
  expect(await page.textContent('dialog h2')).toBe('Name Too Few Characters');
  await press('Enter');
  expect(await focus()).toBe('PROFILE_OPTION-name');
  await press('y', 'Backspace', 'Enter');
  expect(await page.textContent('dialog h2')).toBe('Name Too Few Characters');
  await expect.poll(() => field('name')).toBe('Name, Theox');
});

test.each([
  ['the service has trouble', 503, 503, 'EditProfile', 'PROFILE_OPTION-name'],
  ['somebody has deleted the profile', 200, 404, 'SelectProfile', 'SELECT_PROFILE-mila-1'],
])('while %s, nothing is saved, and the viewer stays to be told', async (_, ...given) => {
  const [before, status, screen, key] = given;
  const set = await open(before);
  const { page, press, focus, platform } = set;
  let answer = () => {};
  platform.status = status;
  platform.isReady = new Promise((resolve) => {
    answer = resolve;
  });
  await press('ArrowRight', 'Enter', 'Escape', 'ArrowLeft', 'Enter');
  expect(await focus()).toBe('PROFILE_OPTION-name');
  answer();
  await page.waitForSelector('dialog >> text=Sorry');
  await press('Enter');
  await expect.poll(focus).toBe(key);
  expect(await set.screen()).toBe(screen);
});

test('whoever deletes a profile is asked by its name, and comes to the face beside it', async () => {
  const { page, press, focus } = await open();
  await press(...Array<string>(6).fill('ArrowDown'), 'Enter');
  expect(await page.textContent('dialog')).toContain('Theo');
  await press('Enter');
  await expect.poll(focus).toBe('SELECT_PROFILE-mila-1');
});
