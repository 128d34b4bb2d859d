import { runInPage } from './runInPage';
import { openModules } from './television';

type Page = typeof import('./pages/profiles');

/** A profile of a viewer. Tests derive others from it. */
export const profile = {
  profileId: 'theo',
  displayName: 'Theo',
  avatar: '',
  type: 'ADULT',
  category: 'SECONDARY',
  preferences: { language: 'de_DE', subTitleLanguage: 'false' },
};

/** Opens the choice between these profiles; see pages/profiles.tsx. */
export async function openProfiles(profiles: (typeof profile)[], maxAvailable = profiles.length) {
  const device = await openModules();
  const { page } = device;
  await page.route('**/profile', (route) => route.fulfill({ json: { items: profiles } }));
  const address = `/test/pages/profiles.html?maxAvailable=${maxAvailable}`;
  await page.goto(new URL(address, page.url()).href);
  const testPage = await runInPage<Page>(page, `import('/test/pages/profiles.tsx')`);
  return { ...device, testPage };
}
