import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';

beforeEach(() => vi.resetModules());

/** The client on a set, with this screen in front; without one, before anything is shown. */
async function client(PLATFORM: string, scene?: string, canGoBack = false) {
  const done: string[] = [];
  const note = (what: string) => () => void done.push(what);
  vi.doMock('../../config/build', () => environmentOf({ PLATFORM }));
  vi.doMock('../alerts/exitApp', () => ({ exitApp: note('asks') }));
  vi.doMock('../platform/KTXGeneralNative', () => ({
    KTXGeneralNative: { Module: { exitApp: note('leaves') } },
  }));
  const { navigatorRef } = await import('../navigation/navigator');
  const container = {
    isReady: () => true,
    getCurrentRoute: () => ({ key: `${scene}-1`, name: scene }),
    canGoBack: () => canGoBack,
    goBack: note('goes back'),
  };
  navigatorRef.current = scene ? (container as never) : null;
  const { handleBackPress } = await import('./handleBackPress');
  return { done, handleBackPress };
}

test.each([
  ['androidtv', 'Home', 'asks', true],
  ['androidtv', 'Guest', 'asks', true],
  ['androidtv', 'Browse', 'goes back', true],
  ['androidtv', 'SelectProfile', 'asks', false],
  ['androidtv', 'Splash', 'leaves', false],
  ['firetv', 'Home', 'asks', true],
  ['tizen', 'Home', 'goes back', true],
  ['tizen', 'Home', 'asks', false],
  ['ps4', 'Browse', 'goes back', true],
  ['ps4', 'Home', undefined, false],
  ['ps5', 'Home', undefined, false],
  ['panasonic', 'Home', undefined, false],
  ['androidtv', undefined, undefined, false],
])('on %s, back on %s: %s', async (platform, scene, outcome, canGoBack) => {
  const { done, handleBackPress } = await client(platform, scene, canGoBack);
  expect(handleBackPress()).toBe(true);
  expect(done).toEqual(outcome ? [outcome] : []);
});

test.each([
  ['tizen', false, []],
  ['androidtv', true, ['goes back']],
])('what lies over the screens has the key to itself on %s', async (platform, isTaken, outcome) => {
  const { done, handleBackPress } = await client(platform, 'Browse', true);
  const { setShouldDisableWebRootBackButton } = await import('../navigation/rootBackButton');
  setShouldDisableWebRootBackButton(true);
  expect(handleBackPress()).toBe(isTaken);
  expect(done).toEqual(outcome);
});
