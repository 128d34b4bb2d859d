/*
 * Drives the profile selection with arrow keys and Enter in a browser and follows the focus by its
 * keys. The tests open the screen with generated profiles, wait for the first focus and then press
 * keys, since a press before that would start from nowhere. Two of them change the service's
 * answers afterwards, so that the first load still succeeds.
 */
import { expect, test } from 'vitest';
import { openProfiles, profile } from '../../../../test/profiles';
import { withTelevision } from '../../../../test/television';

withTelevision();

/**
 * Ids count up from '0' and the last profile is the main one: of three, '2' is MAIN.
 */
const createProfiles = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    ...profile,
    profileId: String(index),
    category: index === count - 1 ? 'MAIN' : 'SECONDARY',
  }));

/**
 * The button for a new profile is expected if `maxAvailable` exceeds `count`, as with 2 and 3, but
 * not if they are equal.
 */
async function open(count: number, maxAvailable: number) {
  const device = await openProfiles(createProfiles(count), maxAvailable);
  // The main profile is displayed first, although the service returns it last.
  const first = `SELECT_PROFILE-${count - 1}-0`;
  await expect.poll(device.focus).toBe(first);
  /** Presses arrow keys and returns the focus keys after each press. */
  const follow = async (...arrows: string[]) => {
    const keys = [];
    // The presses run one after another because each starts from the focus that the previous one
    // left.
    for (const arrow of arrows) {
      await device.press(`Arrow${arrow}`);
      keys.push(await device.focus());
    }
    return keys;
  };
  return { ...device, first, follow };
}

test.each([
  ['one profile', 1],
  ['seven profiles', 7],
])(
  'with %s, the arrow keys lead from the last one up to its edit button and down to "Log out"',
  async (_, count) => {
    const { page, first, follow } = await open(count, count);
    // With seven profiles, '6' moves to position 0 and the others shift by one, so the last is '5'
    // at position 6.
    const last = count === 1 ? first : `SELECT_PROFILE-${count - 2}-${count - 1}`;
    await follow(...Array(count - 1).fill('Right'));
    expect(await follow('Up', 'Down', 'Right', 'Down', 'Up')).toEqual([
      `${last}-EDIT_AVATAR_ICON`,
      last,
      last,
      'LOGOUT',
      last,
    ]);
    const endOfLast = async () => {
      const box = await page.locator(`[data-focus-key="${last}"]`).boundingBox();
      return box && box.x + box.width;
    };
    // Polls until the tile's right edge is within the limit. A missing box gives null, which fails
    // the check and is tried again.
    await expect.poll(endOfLast).toBeLessThan(1920);
  },
);

test('after the profiles there is a button for a new one, without an edit button', async () => {
  const { follow } = await open(2, 3);
  const another = 'CREATE_PROFILE_AVATAR';
  expect(await follow('Right', 'Right', 'Up', 'Down', 'Up')).toEqual([
    'SELECT_PROFILE-0-1',
    another,
    another,
    'LOGOUT',
    another,
  ]);
});

test('a press on a profile that was deleted on another device removes it', async () => {
  const profiles = createProfiles(2);
  const { page, press, focus } = await openProfiles(profiles);
  await expect.poll(focus).toBe('SELECT_PROFILE-1-0');
  await press('ArrowRight');
  await page.route('**/profile/0', (route) => route.fulfill({ status: 404 }));
  // Removes '0' in place from the array given to `openProfiles`, before the press that gets the
  // 404.
  profiles.shift();
  await press('Enter');
  await page.waitForSelector('dialog >> text=Sorry');
  await press('Enter');
  // The first Enter opened the dialog and the second closed it, after which the focus belongs on
  // the remaining profile.
  await expect.poll(focus).toBe('SELECT_PROFILE-1-0');
  expect(await page.locator('[data-focus-key=SELECT_PROFILE-0-1]').count()).toBe(0);
});

test.each([
  ['an error', { status: 500 }],
  ['a response without profiles', { json: {} }],
])('after %s, no profile can be edited: another device may have set a PIN', async (_, answer) => {
  const { page, press, focus } = await openProfiles(createProfiles(1));
  await expect.poll(focus).toBe('SELECT_PROFILE-0-0');
  // Set after the first load, so it is the request behind the edit button that fails.
  await page.route('**/profile', (route) => route.fulfill(answer));
  await press('ArrowUp', 'Enter');
  await page.waitForSelector('dialog >> text=Sorry');
  await press('Enter');
  // The focus is back on the profile, which shows that the editor didn't open.
  await expect.poll(focus).toBe('SELECT_PROFILE-0-0');
});
