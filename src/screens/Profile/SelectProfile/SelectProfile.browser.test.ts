import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../../test/television';

withTelevision();

// As text, since the test runner rewrites imports that it sees.
const pageWith = (profiles: object[], maxAvailable: number) => `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { UserProfileActions } = await import('/src/lib/store/userProfile/actions.ts');
  const { normaliseProfileListData } = await import('/src/lib/store/userProfile/workflows.ts');
  const { SettingsContext } = await import('/src/foundation/realm/SettingsContext.ts');
  const { SelectProfile } = await import('/src/screens/Profile/SelectProfile/SelectProfile.tsx');
  const { connectRemote } = await import('/src/platform/remote.ts');

  const store = createAppStore();
  document.body.innerHTML = '<div id="root" style="position: fixed; inset: 0"></div>';
  connectRemote();
  const value = { profileConfiguration: { maxAvailable: ${maxAvailable} }, settings: {} };
  ReactDOM.createRoot(document.body.firstChild).render(
    React.createElement(SettingsContext, { value }, React.createElement(SelectProfile)),
  );
  const items = ${JSON.stringify(profiles)};
  store.dispatch(UserProfileActions.fetchProfileListSuccess(normaliseProfileListData({ items })));
})()`;

const household = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    profileId: String(index),
    displayName: `Viewer ${index}`,
    avatar: '',
    type: 'ADULT',
    category: index === count - 1 ? 'MAIN' : 'SECONDARY',
  }));

async function open(count: number, maxAvailable: number) {
  const set = await openModules();
  await set.page.evaluate(pageWith(household(count), maxAvailable));
  // The main profile comes first.
  const first = `SELECT_PROFILE-${count - 1}-0`;
  await expect.poll(set.focus).toBe(first);
  /** Where the focus is after each of these arrows. */
  const follow = async (...arrows: string[]) => {
    const keys = [];
    for (const arrow of arrows) {
      await set.press(`Arrow${arrow}`);
      keys.push(await set.focus());
    }
    return keys;
  };
  return { ...set, first, follow };
}

test.each([
  ['one face', 1],
  ['seven faces', 7],
])('of %s, the last leads up to its button and down to the way out', async (_, count) => {
  const { page, first, follow } = await open(count, count);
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
  await expect.poll(endOfLast).toBeLessThan(1920);
});

test('beside the faces there is room for another one, which has nothing to change', async () => {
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
