import { renderToStaticMarkup } from 'react-dom/server';
import { beforeEach, expect, test, vi } from 'vitest';
import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import { environmentOf } from '../../../config/environment';
import type { AppSettings } from '../../../config/realmSettings';

beforeEach(() => vi.resetModules());

/**
 * Loads the upgrade screen as in the build for a platform. `appSettings` describe the client's entries
 * in the app stores.
 */
async function upgradeOn(PLATFORM: string, appSettings?: Record<string, AppSettings>) {
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM }));
  const { $realm } = await import('../../foundation/realm/service');
  await $realm.processRawData({ ...structuredClone(builtInRealmSettings), appSettings });
  const { default: labels } = await import('../../../config/labels');
  const { $translation } = await import('../../localisation/service');
  await $translation.update(labels);
  const { Upgrade } = await import('./Upgrade');
  const { appStore } = await import('./appStore');
  /**
   * Returns the texts that the screen displays now. Call this until the button appears: the code of its
   * animation may have to be loaded first.
   */
  const texts = () =>
    [...renderToStaticMarkup(<Upgrade />).matchAll(/>([^<]+)</g)].map(([, text]) => text);
  return { texts, ...appStore() };
}

const outdated = (name: string) => `This version of ${name} is no longer supported.`;
const visit = (store: string) => `Please visit the ${store} to update to the latest version.`;

const entry = { id: 'com.corvane.tv', appleId: '123', displayName: 'Corvane Plus' };
const everywhere = { ANDROID_TV: entry, APPLE_TV: entry, FIRE_TV: entry };
const playPage = 'https://play.google.com/store/apps/details?id=com.corvane.tv';

test.each([
  ['androidtv', 'Play Store', playPage],
  ['tvos', 'App Store', 'https://apps.apple.com/app/id123'],
  ['firetv', 'Amazon Store', undefined],
])('%s leads to its own app store', async (platform, store, address) => {
  const { texts, page } = await upgradeOn(platform, everywhere);
  const button = address ? ['Update Corvane Plus'] : [];
  await expect.poll(texts).toEqual([outdated('Corvane Plus'), visit(store), ...button]);
  expect(page).toBe(address);
});

test.each([
  ['no name', builtInRealmSettings.appSettings, ['Update Corvane']],
  ['no id', { ANDROID_TV: { displayName: 'Corvane' } }, []],
  ['no entry', undefined, []],
])('a realm with %s for its application still has complete texts', async (_, given, button) => {
  const { texts } = await upgradeOn('androidtv', given);
  await expect.poll(texts).toEqual([outdated('Corvane'), visit('Play Store'), ...button]);
});
