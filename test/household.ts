import type { JSHandle } from 'playwright-core';
import { openModules } from './television';

type Page = typeof import('./pages/profiles');

export const viewer = {
  profileId: 'theo',
  displayName: 'Theo',
  avatar: '',
  type: 'ADULT',
  category: 'SECONDARY',
  preferences: { language: 'de_DE', subTitleLanguage: 'false' },
};

/** A page that asks who of these people is watching; see pages/profiles.tsx. */
export async function openHousehold(people: (typeof viewer)[], maxAvailable = people.length) {
  const device = await openModules();
  const { page } = device;
  await page.route('**/profile', (route) => route.fulfill({ json: { items: people } }));
  const address = `/test/pages/profiles.html?maxAvailable=${maxAvailable}`;
  await page.goto(new URL(address, page.url()).href);
  const profiles = (await page.evaluateHandle(
    `import('/test/pages/profiles.tsx')`,
  )) as JSHandle<Page>;
  return { ...device, profiles };
}
