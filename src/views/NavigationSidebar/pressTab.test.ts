import { beforeEach, expect, test, vi } from 'vitest';
import { demoForTest } from '../../../demo/testing';
import { screenFocusKeys } from '../../focus/focusMemory';
import { setFocus } from '../../focus/registry';
import { loadSection, refreshSection } from '../../lib/store/content/refresh';
import type { MenuItem, NavigationMenu } from '../../lib/store/menu/actions';
import * as navigator from '../../navigation/navigator';
import type { SessionState } from '../../session/authentication';
import { mockSession } from '../../session/testing';
import { pressTab } from './pressTab';

vi.mock('../../focus/registry');
vi.mock('../../lib/store/content/refresh');
vi.mock('../../navigation/navigator');

const view = (name: string): MenuItem => ({ type: 'VIEW', title: name, data: { view: name } });
const section = (name: string): MenuItem => ({
  type: 'SECTION',
  title: name,
  data: { section: name },
});

/** Effects of a press on a tab, in order, such as navigation and changes of the focus. */
let effects: unknown[];
const record =
  (name: string) =>
  (...given: unknown[]) =>
    void effects.push([name, ...given]);

beforeEach(() => {
  effects = [];
  vi.mocked(refreshSection).mockImplementation(record('refresh'));
  vi.mocked(loadSection).mockImplementation(record('load'));
  vi.mocked(setFocus).mockImplementation(record('focus'));
  vi.mocked(navigator.navigate).mockImplementation(record('go'));
  vi.mocked(navigator.navigateToLogin).mockImplementation(record('sign in'));
  vi.mocked(navigator.setSceneParams).mockImplementation(record('change'));
});

const returnToContent = [['focus', 'SCREEN-HOME']];
const toSection = ['go', 'Main', { screen: 'CustomSection', params: { section: 'film' } }];

test.each<[string, MenuItem, string, SessionState, unknown[]]>([
  [
    'Home',
    section('home'),
    'Home',
    'GUEST',
    [
      ['refresh', 'home'],
      ['go', 'Main', { screen: 'Home' }],
      ['focus', 'SCREEN-HOME'],
    ],
  ],
  [
    'Search',
    view('search'),
    'Home',
    'GUEST',
    [
      ['go', 'Main', { screen: 'Search' }],
      ['focus', 'SCREEN-SEARCH'],
    ],
  ],
  ['a section', section('film'), 'Home', 'GUEST', [['refresh', 'film'], toSection]],
  [
    'a section while another one is displayed',
    section('film'),
    'CustomSection',
    'GUEST',
    [
      ['load', 'film'],
      ['change', { section: 'film' }],
    ],
  ],
  [
    'a section that is called like a screen outside the menu',
    section('history'),
    'Home',
    'GUEST',
    [
      ['refresh', 'history'],
      ['go', 'Main', { screen: 'CustomSection', params: { section: 'history' } }],
    ],
  ],
  [
    'the watchlists, which are in the account',
    view('watchlists'),
    'Home',
    'GUEST',
    returnToContent,
  ],
  ['the account by a guest', view('account'), 'Home', 'GUEST', [['sign in']]],
  ['the account without a session', view('account'), 'Home', 'LOGGED_OUT', [['sign in']]],
  ['the account by a viewer', view('account'), 'Home', 'LOGGED_IN', [['go', 'Account']]],
  ['the live events', view('liveNow'), 'Home', 'GUEST', [['open live']]],
  ['the guide, which has no screen', view('epg'), 'Home', 'GUEST', returnToContent],
  ['an unknown view', view('hoverboard'), 'Home', 'GUEST', returnToContent],
  ['an entry without a target', { type: 'VIEW', title: 'Help' }, 'Home', 'GUEST', returnToContent],
])('a press in the menu on %s', async (_, item, shown, session, expected) => {
  vi.mocked(navigator.getActiveSceneName).mockReturnValue(shown);
  mockSession(session);
  pressTab(item, record('open live'));
  await expect.poll(() => effects).toEqual(expected);
});

test("every entry of the demo service's menu opens a screen that the client has", async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const { body } = await client.get('/navigation/menu/TV');
  const warn = vi.spyOn(console, 'warn');
  for (const { items } of body.menus as NavigationMenu[]) {
    for (const item of items) pressTab(item, () => {});
  }
  expect(warn).not.toHaveBeenCalled();
});

test('a misspelt view is logged', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  pressTab(view('acount'), record('open live'));
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('"acount"'));
});

test.each([
  ['home', 'Home-1'],
  ['film', 'CustomSection-1'],
])(
  'opening %s from the menu resets the remembered focus on its screen, but not on others',
  (name, route) => {
    vi.mocked(navigator.getActiveSceneName).mockReturnValue('Browse');
    Object.assign(screenFocusKeys, { [route]: 'SIDE_NAV_BAR-ACCOUNT', 'HomeCinema-2': 'other' });
    pressTab(section(name), () => {});
    expect(screenFocusKeys).toEqual({ 'HomeCinema-2': 'other' });
  },
);
