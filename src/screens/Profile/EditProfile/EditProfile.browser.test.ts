import { expect, test } from 'vitest';
import { openProfiles, profile } from '../../../../test/profiles';
import { withTelevision } from '../../../../test/television';

withTelevision();

/**
 * Opens the editor for Theo's profile. The service answers with `status` when the client reloads that
 * profile. With the status 404, the list of profiles doesn't contain it either.
 */
async function open(status = 200, theo = profile) {
  const others = [
    { ...profile, profileId: 'robin', category: 'MAIN' },
    { ...profile, profileId: 'mila' },
  ];
  const device = await openProfiles([...others, theo]);
  const { page, focus, press, testPage } = device;
  const service = { status, isReady: Promise.resolve() };
  await page.route('**/profile', (route) =>
    route.fulfill({ json: { items: service.status === 404 ? others : [...others, theo] } }),
  );
  await page.route('**/profile/theo', async (route) => {
    await service.isReady;
    await route.fulfill({ status: service.status, json: theo });
  });
  await expect.poll(focus).toBe('SELECT_PROFILE-robin-0');
  await press('ArrowRight', 'ArrowRight', 'ArrowUp', 'Enter');
  await expect.poll(focus).toBe('PROFILE_OPTION-name');
  return {
    ...device,
    service,
    /** Returns the name and the value of a field, as screen readers announce them. */
    field: (label: string) =>
      page.locator(`[data-focus-key=PROFILE_OPTION-${label}]`).getAttribute('aria-label'),
    screen: () => testPage.evaluate(({ getActiveSceneName }) => getActiveSceneName()),
  };
}

test.each([
  ['the back key', ['Escape'], 'Deutsch (Deutschland)'],
  ['a choice', ['ArrowDown', 'Enter'], 'Français'],
])('a panel focuses the current value, and %s closes it', async (_, keys, language) => {
  const { press, focus, field } = await open();
  await press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(focus).toBe('SLIDEOUT_OPTION-de_DE-1');
  await press('ArrowLeft', 'ArrowRight', ...keys);
  await expect.poll(focus).toBe('PROFILE_OPTION-displayLanguage');
  expect(await field('displayLanguage')).toBe(`Display Language, ${language}`);
});

test('a language that the tenant does not offer is displayed by its name', async () => {
  const preferences = { ...profile.preferences, language: 'sv_SE', audioLanguage: 'fi-FI' };
  const { field } = await open(200, { ...profile, preferences });
  expect(await field('displayLanguage')).toBe('Display Language, Svenska');
  expect(await field('audioLanguage')).toBe('Audio Language, Suomi');
});

test('saving changes only the fields that the viewer has edited', async () => {
  const { page, press, focus } = await open();
  const sent = page.waitForRequest((request) => request.method() === 'PUT');
  await press('x', 'Escape', 'ArrowRight', 'Enter');
  const { displayName, preferences } = (await sent).postDataJSON();
  expect({ displayName, preferences }).toEqual({
    displayName: 'Theox',
    preferences: profile.preferences,
  });
  await expect.poll(focus).toMatch(/^SELECT_PROFILE-theo/);
});

test('a name that is too long shows a message, and the field returns to the previous name', async () => {
  const { page, press, field } = await open();
  await press('x');
  await page.keyboard.insertText('x'.repeat(64));
  await press('Escape', 'ArrowRight', 'Enter');
  expect(await page.textContent('dialog h2')).toBe('Name Too Many Characters');
  await press('Enter', 'y', 'Enter');
  expect(await page.textContent('dialog h2')).toBe('Name Too Many Characters');
  await expect.poll(() => field('name')).toBe('Name, Theo');
});

test('a blank name cannot be saved, and the field returns to the previous name', async () => {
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
  ['the service is unavailable', 503, 503, 'EditProfile', 'PROFILE_OPTION-name'],
  ['somebody has deleted the profile', 200, 404, 'SelectProfile', 'SELECT_PROFILE-mila-1'],
])('if %s, nothing is saved, and the viewer sees a message', async (_, ...given) => {
  const [before, status, screen, key] = given;
  const device = await open(before);
  const { page, press, focus, service } = device;
  let respond = () => {};
  service.status = status;
  service.isReady = new Promise((resolve) => {
    respond = resolve;
  });
  await press('ArrowRight', 'Enter', 'Escape', 'ArrowLeft', 'Enter');
  expect(await focus()).toBe('PROFILE_OPTION-name');
  respond();
  await page.waitForSelector('dialog >> text=Sorry');
  await press('Enter');
  await expect.poll(focus).toBe(key);
  expect(await device.screen()).toBe(screen);
});

test('deleting a profile requires a confirmation with its name, and focuses the previous profile', async () => {
  const { page, press, confirm, focus } = await open();
  await press(...Array<string>(6).fill('ArrowDown'), 'Enter');
  expect(await page.textContent('dialog')).toContain('Theo');
  await confirm();
  await expect.poll(focus).toBe('SELECT_PROFILE-mila-1');
});
