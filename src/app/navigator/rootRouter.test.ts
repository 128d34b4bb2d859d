/*
 * Tests the root router without rendering anything: each case builds a stack from route names,
 * applies one action and compares the names that result. An expected `undefined` means that the
 * router refused the action, while an unchanged list means that it handled the action but kept the
 * routes. No upgrade is due by default, so only the cases that ask for one see that rule.
 */
import { CommonActions, StackActions } from '@react-navigation/native';
import { expect, test, vi } from 'vitest';
import { isUpgradeDue } from '../version';
import { rootRouter } from './rootRouter';

// Vitest moves this call above the imports, so the router already gets the mocked function.
vi.mock('../version', () => ({ isUpgradeDue: vi.fn(() => false) }));

/**
 * A name that is missing here would be dropped from the initial state, and actions couldn't open
 * it. The literals have to match the values in `STACK_NAMES`, which the router compares.
 */
const options = {
  routeNames: [
    ...['Splash', 'Main', 'VideoPlayer', 'Profile', 'Upgrade', 'Alert'],
    ...['Account', 'LicenceSelection', 'Authentication'],
  ],
  routeParamList: {},
  routeGetIdList: {},
};
const router = rootRouter({ initialRouteName: 'Splash' });

/**
 * Returns the names of the routes after an action, from the bottom up. Returns undefined if the action
 * isn't possible.
 */
function routesAfter(routes: string[], action: Parameters<typeof router.getStateForAction>[1]) {
  // The name doubles as the key, so a name may occur only once in `routes`. The last route becomes
  // the current one.
  const state = router.getRehydratedState(
    { routes: routes.map((name) => ({ name, key: name })) },
    options,
  );
  return router.getStateForAction(state, action, options)?.routes.map(({ name }) => name);
}

const main = ['Splash', 'Main'];
const player = [...main, 'VideoPlayer'];
const { navigate, goBack, reset } = CommonActions;
const { pop, popTo, popToTop, push, replace } = StackActions;
const [toSplash, toMain] = [{ name: 'Splash' }, { name: 'Main' }];

// Going back from Main would leave only Splash, so the router returns null. Other actions that end
// on Splash return the old state instead, hence `main`. In the last case Splash is current because
// of index 0, although Main is above it.
test.each([
  ['going back', goBack(), undefined],
  ['going back several screens', pop(2), undefined],
  ['going back to the first screen', popToTop(), undefined],
  ['navigating to the open splash screen', navigate('Splash', undefined, { pop: true }), main],
  ['navigating to a new splash screen', navigate('Splash'), main],
  ['pushing a splash screen', push('Splash'), main],
  ['replacing the screen by a splash screen', replace('Splash'), main],
  ['closing all screens above the splash screen', popTo('Splash'), main],
  ['a reset to the splash screen', reset({ routes: [toSplash] }), main],
  [
    'a reset that displays the first of two screens',
    reset({ index: 0, routes: [toSplash, toMain] }),
    main,
  ],
])('%s does not show the splash screen again', (_, action, routes) => {
  expect(routesAfter(main, action)).toEqual(routes);
});

const upgrade = [...player, 'Upgrade'];
const alert = [...upgrade, 'Alert'];

// An alert may cover the upgrade screen, and closing it leads back there. Navigating from the
// alert to Main would remove Upgrade from the stack, so the router cuts the old stack after
// Upgrade instead.
test.each([
  ['going back', upgrade, goBack(), undefined],
  ['going back several screens', upgrade, pop(2), undefined],
  ['going back to the first screen', upgrade, popToTop(), undefined],
  ['navigating to an open screen', upgrade, navigate('Main', undefined, { pop: true }), upgrade],
  ['a reset', upgrade, reset({ routes: [toMain] }), upgrade],
  ['an alert', upgrade, navigate('Alert'), alert],
  ['going back from an alert', alert, goBack(), upgrade],
  ['navigating from an alert', alert, navigate('Main', undefined, { pop: true }), upgrade],
])('%s does not avoid a required upgrade', (_, from, action, routes) => {
  expect(routesAfter(from, action)).toEqual(routes);
});

test.each([
  ['the reset after a sign-in', reset({ routes: [toMain] })],
  ['a link', reset({ index: 1, routes: [toMain, { name: 'VideoPlayer' }] })],
  ['the first screen', navigate('Main')],
])('%s opens the upgrade screen if an upgrade is required', (_, action) => {
  // The value holds for one call, which is enough because the router asks at most once per action.
  vi.mocked(isUpgradeDue).mockReturnValueOnce(true);
  expect(routesAfter(['Splash'], action)).toEqual(['Upgrade']);
});

/**
 * The stack after a link to a video: the player is open although no profile has been chosen.
 */
const linked = ['Profile', 'VideoPlayer'];

// A blocked screen cuts the stack back to Profile, whose `wanted` parameter keeps the request.
// Navigating to Main from `linked` first gives Profile, VideoPlayer, Main. The player alone would
// be allowed, but Main isn't, so only Profile remains.
test.each([
  ['Home from a video', linked, navigate('Main', undefined, { pop: true }), ['Profile']],
  ['the account', ['Splash', 'Profile'], navigate('Account'), ['Splash', 'Profile']],
  ['plans', linked, navigate('LicenceSelection'), ['Profile']],
  ['plans instead of the video', linked, popTo('LicenceSelection'), ['Profile']],
  [
    'a link to plans',
    ['Splash'],
    reset({ index: 1, routes: [{ name: 'Profile' }, { name: 'LicenceSelection' }] }),
    ['Profile'],
  ],
  ['a sign-in', ['Profile'], navigate('Authentication'), ['Profile', 'Authentication']],
  ['an alert', linked, navigate('Alert'), [...linked, 'Alert']],
  ['a video from a link', ['Profile'], reset({ routes: linked.map((name) => ({ name })) }), linked],
  ['any other video', ['Profile'], navigate('VideoPlayer'), ['Profile']],
])('before a profile has been chosen: %s', (_, from, action, routes) => {
  expect(routesAfter(from, action)).toEqual(routes);
});

// These cases make sure that the additional rules don't block ordinary moves.
test.each([
  ['going back from the player', player, goBack(), main],
  ['going back if there is no splash screen', ['Main', 'Profile'], goBack(), ['Main']],
  ['navigating from the splash screen to the first screen', ['Splash'], navigate('Main'), main],
  ['returning from the player to another screen', player, popTo('Profile'), [...main, 'Profile']],
  ['a reset to another screen', player, reset({ routes: [{ name: 'Profile' }] }), ['Profile']],
])('%s is possible', (_, from, action, routes) => {
  expect(routesAfter(from, action)).toEqual(routes);
});
