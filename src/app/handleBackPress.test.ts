/*
 * Checks what the back key does on each platform and screen. The navigator's container and both
 * ways of closing are replaced by functions that record a phrase, so a test compares the list of
 * outcomes and the returned value. Each client handles a single press, so the pause after
 * navigating back never applies.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';

// `handleBackPress` fixes its list of screens for the platform when it is loaded, so each platform
// needs a fresh copy.
beforeEach(() => vi.resetModules());

/** Creates a client with this current screen, or a client that doesn't display any screen yet. */
async function createClient(PLATFORM: string, scene?: string, canGoBack = false) {
  const outcomes: string[] = [];
  const record = (what: string) => () => void outcomes.push(what);
  vi.doMock('../../config/build', () => environmentOf({ PLATFORM }));
  vi.doMock('../alerts/exitApp', () => ({ exitApp: record('asks to close') }));
  vi.doMock('../platform/KTXGeneralNative', () => ({
    KTXGeneralNative: { Module: { exitApp: record('closes') } },
  }));
  const { navigatorRef } = await import('../navigation/navigator');
  const container = {
    isReady: () => true,
    getCurrentRoute: () => ({ key: `${scene}-1`, name: scene }),
    canGoBack: () => canGoBack,
    goBack: record('goes back'),
  };
  navigatorRef.current = scene ? (container as never) : null;
  const { handleBackPress } = await import('./handleBackPress');
  return { done: outcomes, handleBackPress };
}

// The last column tells whether a screen is open below. Home on androidtv asks to close even then,
// while on tizen it goes back. An undefined outcome means that the key is taken but nothing
// happens.
test.each([
  ['androidtv', 'Home', 'asks to close', true],
  ['androidtv', 'Guest', 'asks to close', true],
  ['androidtv', 'Browse', 'goes back', true],
  ['androidtv', 'SelectProfile', 'asks to close', false],
  ['androidtv', 'Splash', 'closes', false],
  ['firetv', 'Home', 'asks to close', true],
  ['tvos', 'Home', 'asks to close', true],
  ['tizen', 'Home', 'goes back', true],
  ['tizen', 'Home', 'asks to close', false],
  ['ps4', 'Browse', 'goes back', true],
  ['ps4', 'Home', undefined, false],
  ['ps5', 'Home', undefined, false],
  ['panasonic', 'Home', undefined, false],
  ['androidtv', undefined, undefined, false],
])('on %s, the back key on %s: %s', async (platform, scene, outcome, canGoBack) => {
  const { done: outcomes, handleBackPress } = await createClient(platform, scene, canGoBack);
  expect(handleBackPress()).toBe(true);
  expect(outcomes).toEqual(outcome ? [outcome] : []);
});

// Only browsers heed the overlay's switch: false leaves the key to others, whereas androidtv
// navigates back as usual.
test.each([
  ['tizen', false, []],
  ['androidtv', true, ['goes back']],
])(
  'on %s, `handleBackPress` returns %s while an overlay has disabled it',
  async (platform, isTaken, outcome) => {
    const { done: outcomes, handleBackPress } = await createClient(platform, 'Browse', true);
    const { setShouldDisableWebRootBackButton } = await import('../navigation/rootBackButton');
    setShouldDisableWebRootBackButton(true);
    expect(handleBackPress()).toBe(isTaken);
    expect(outcomes).toEqual(outcome);
  },
);
