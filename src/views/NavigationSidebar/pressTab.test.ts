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

/** What a press has done, in order. */
let done: unknown[];
const note =
  (name: string) =>
  (...given: unknown[]) =>
    void done.push([name, ...given]);

beforeEach(() => {
  done = [];
  vi.mocked(refreshSection).mockImplementation(note('refresh'));
  vi.mocked(loadSection).mockImplementation(note('load'));
  vi.mocked(setFocus).mockImplementation(note('focus'));
  vi.mocked(navigator.navigate).mockImplementation(note('go'));
  vi.mocked(navigator.navigateToLogin).mockImplementation(note('sign in'));
  vi.mocked(navigator.setSceneParams).mockImplementation(note('change'));
});

const backToContent = [['focus', 'SCREEN-HOME']];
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
    'a section from another',
    section('film'),
    'CustomSection',
    'GUEST',
    [
      ['load', 'film'],
      ['change', { section: 'film' }],
    ],
  ],
  ['the account, as a guest', view('account'), 'Home', 'GUEST', [['sign in']]],
  ['the account, signed out', view('account'), 'Home', 'LOGGED_OUT', [['sign in']]],
  ['the account, signed in', view('account'), 'Home', 'LOGGED_IN', [['go', 'Account']]],
  ['what is live', view('liveNow'), 'Home', 'GUEST', [['open live']]],
  ['the guide, which is no screen yet', view('epg'), 'Home', 'GUEST', backToContent],
  ['a view that nobody knows', view('hoverboard'), 'Home', 'GUEST', backToContent],
  ['what leads nowhere', { type: 'VIEW', title: 'Help' }, 'Home', 'GUEST', backToContent],
])('%s', async (_, item, shown, session, expected) => {
  vi.mocked(navigator.getActiveSceneName).mockReturnValue(shown);
  mockSession(session);
  pressTab(item, note('open live'));
  await expect.poll(() => done).toEqual(expected);
});

test("every entry of the demo service's menu leads to a screen that the client has", async () => {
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
  pressTab(view('acount'), note('open live'));
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('"acount"'));
});

test.each([
  ['home', 'Home-1'],
  ['film', 'CustomSection-1'],
])(
  '%s begins anew when it is entered from the menu, and others keep their place',
  (name, route) => {
    vi.mocked(navigator.getActiveSceneName).mockReturnValue('Browse');
    Object.assign(screenFocusKeys, { [route]: 'SIDE_NAV_BAR-ACCOUNT', 'HomeCinema-2': 'other' });
    pressTab(section(name), () => {});
    expect(screenFocusKeys).toEqual({ 'HomeCinema-2': 'other' });
  },
);
