import { beforeEach, expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { showNotice } from '../../alerts/showNotice';
import { ContentApi } from '../../lib/store/content/api';
import type { ContentItem } from '../../lib/store/content/model';
import { contentReducer } from '../../lib/store/content/reducer';
import { navigate } from '../../navigation/navigator';
import { playVideoHandler } from '../Video/playEntry';
import { openCard, openChannelCard } from './cardPress';

vi.mock('../../alerts/showNotice');
vi.mock('../../navigation/navigator');
vi.mock('../../platform/connectivity');
vi.mock('../Video/playEntry');

/** Effects of a press on a card, in order: actions, navigation, messages and played videos. */
let effects: unknown[][];

beforeEach(() => {
  effects = [];
  const store = createClientStore();
  store.injectReducer('content', contentReducer);
  vi.spyOn(store, 'dispatch').mockImplementation((action) => {
    const { type, payload } = action as { type: string; payload?: unknown };
    if (type.startsWith('[Content]')) effects.push([type, payload]);
    return action;
  });
  vi.mocked(navigate).mockImplementation((...to) => void effects.push(to));
  vi.mocked(playVideoHandler).mockImplementation((request) => void effects.push(['play', request]));
  vi.mocked(showNotice).mockImplementation(() => {
    effects.push(['notice']);
    return () => {};
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

const adConfig = { iuLevelFour: 'home', row: 'New films' };
const playlist = (playlistType: 'SEASON' | 'BASIC') =>
  ({ id: 7, type: 'VOD_PLAYLIST', playlistType }) as const;
const season = { id: 7, type: 'VOD_SEASON' } as const;

test.each<[string, ContentItem, unknown[]]>([
  ['a season', season, [['Season', season]]],
  ['a series', { id: 7, type: 'VOD_SERIES' }, [['Season', { seriesId: 7 }]]],
  ['a playlist', playlist('BASIC'), [['Playlist', playlist('BASIC')]]],
  ['a playlist that is a season', playlist('SEASON'), [['Season', playlist('SEASON')]]],
  [
    'a link',
    { id: 7, type: 'SECTION_LINK', sectionName: 'film' },
    [['Main', { screen: 'CustomSection', params: { section: 'film' } }]],
  ],
  ['a channel', { id: 7, type: 'EPG' }, []],
  [
    'a locked film',
    { id: 7, type: 'VOD', accessLevel: 'DENIED' },
    [
      [
        'play',
        {
          adConfig,
          content: { id: 7, type: 'VOD', accessLevel: 'DENIED', state: 'locked' },
        },
      ],
    ],
  ],
])('a press on the card of %s has the right effect', (_, item, expected) => {
  openCard(item, adConfig);
  expect(effects).toEqual(expected);
});

test.each([
  ['plays the current event', async () => ({ id: 9, type: 'LIVE', live: true }), true],
  ['shows a message if the event does not exist', () => Promise.reject('gone'), false],
])('the card of a channel %s, and reloads the event', async (_, answer, isKnown) => {
  vi.spyOn(ContentApi, 'getById').mockImplementation(answer as typeof ContentApi.getById);
  await openChannelCard({ id: '3.17', type: 'EPG', eventId: 9 }, adConfig);
  const request = {
    adConfig: { iuLevelFour: 'home', neighbourhood: 'New films' },
    content: { id: 9, type: 'LIVE', subEvents: [], state: 'live_started' },
  };
  expect(effects).toEqual([
    isKnown ? ['play', request] : ['notice'],
    ['[Content] FETCH_CONTENT_BY_ID_REQUEST', { id: 9, type: 'LIVE', force: true }],
  ]);
});
