import { CommonActions, StackActions } from '@react-navigation/native';
import { expect, test, vi } from 'vitest';
import { isUpgradeDue } from '../version';
import { rootRouter } from './rootRouter';

vi.mock('../version', () => ({ isUpgradeDue: vi.fn(() => false) }));

const options = {
  routeNames: [
    ...['Splash', 'Main', 'VideoPlayer', 'Profile', 'Upgrade', 'Alert'],
    ...['Account', 'LicenceSelection', 'Authentication'],
  ],
  routeParamList: {},
  routeGetIdList: {},
};
const router = rootRouter({ initialRouteName: 'Splash' });

/** The routes after the action, from the bottom up; nothing when there is no way to go. */
function after(routes: string[], action: Parameters<typeof router.getStateForAction>[1]) {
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

test.each([
  ['one step back', goBack(), undefined],
  ['several steps back', pop(2), undefined],
  ['all steps back', popToTop(), undefined],
  ['a way to the open splash', navigate('Splash', undefined, { pop: true }), main],
  ['a way to another splash', navigate('Splash'), main],
  ['a splash on top', push('Splash'), main],
  ['a splash in place of the screen', replace('Splash'), main],
  ['all that lies above the splash gone', popTo('Splash'), main],
  ['a new beginning', reset({ routes: [toSplash] }), main],
  ['a beginning with more behind', reset({ index: 0, routes: [toSplash, toMain] }), main],
])('%s does not show the splash again', (_, action, routes) => {
  expect(after(main, action)).toEqual(routes);
});

const upgrade = [...player, 'Upgrade'];
const alert = [...upgrade, 'Alert'];

test.each([
  ['one step back', upgrade, goBack(), undefined],
  ['several steps back', upgrade, pop(2), undefined],
  ['all steps back', upgrade, popToTop(), undefined],
  ['a way to an open screen', upgrade, navigate('Main', undefined, { pop: true }), upgrade],
  ['a new beginning', upgrade, reset({ routes: [toMain] }), upgrade],
  ['an alert', upgrade, navigate('Alert'), alert],
  ['a step back from an alert', alert, goBack(), upgrade],
  ['a way from an alert', alert, navigate('Main', undefined, { pop: true }), upgrade],
])('%s does not lead past a forced upgrade', (_, from, action, routes) => {
  expect(after(from, action)).toEqual(routes);
});

test.each([
  ['the beginning after a sign-in', reset({ routes: [toMain] })],
  ['a link', reset({ index: 1, routes: [toMain, { name: 'VideoPlayer' }] })],
  ['the first route', navigate('Main')],
])('%s leads to an upgrade that is due', (_, action) => {
  vi.mocked(isUpgradeDue).mockReturnValueOnce(true);
  expect(after(['Splash'], action)).toEqual(['Upgrade']);
});

const linked = ['Profile', 'VideoPlayer'];

test.each([
  ['Home from a video', linked, navigate('Main', undefined, { pop: true }), ['Profile']],
  ['the account', ['Splash', 'Profile'], navigate('Account'), ['Splash', 'Profile']],
  ['plans', linked, navigate('LicenceSelection'), ['Profile']],
  ['plans in place of the video', linked, popTo('LicenceSelection'), ['Profile']],
  [
    'a link to plans',
    ['Splash'],
    reset({ index: 1, routes: [{ name: 'Profile' }, { name: 'LicenceSelection' }] }),
    ['Profile'],
  ],
  ['a sign-in', ['Profile'], navigate('Authentication'), ['Profile', 'Authentication']],
  ['an alert', linked, navigate('Alert'), [...linked, 'Alert']],
  ['a video of a link', ['Profile'], reset({ routes: linked.map((name) => ({ name })) }), linked],
  ['any other video', ['Profile'], navigate('VideoPlayer'), ['Profile']],
])('above the question who is watching: %s', (_, from, action, routes) => {
  expect(after(from, action)).toEqual(routes);
});

test.each([
  ['a step back from the player', player, goBack(), main],
  ['a step back where the splash is gone', ['Main', 'Profile'], goBack(), ['Main']],
  ['the way from the splash to the first screen', ['Splash'], navigate('Main'), main],
  ['the way from the player to its list', player, popTo('Profile'), [...main, 'Profile']],
  ['a new beginning elsewhere', player, reset({ routes: [{ name: 'Profile' }] }), ['Profile']],
])('%s is free', (_, from, action, routes) => {
  expect(after(from, action)).toEqual(routes);
});
