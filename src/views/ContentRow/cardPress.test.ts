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

/** What a press has done, in order. */
let done: unknown[][];

beforeEach(() => {
  done = [];
  const store = createClientStore();
  store.injectReducer('content', contentReducer);
  vi.spyOn(store, 'dispatch').mockImplementation((action) => {
    const { type, payload } = action as { type: string; payload?: unknown };
    if (type.startsWith('[Content]')) done.push([type, payload]);
    return action;
  });
  vi.mocked(navigate).mockImplementation((...to) => void done.push(to));
  vi.mocked(playVideoHandler).mockImplementation((request) => void done.push(['play', request]));
  vi.mocked(showNotice).mockImplementation(() => {
    done.push(['notice']);
    return () => {};
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

const place = { iuLevelFour: 'home', row: 'New films' };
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
  ['a guide channel', { id: 7, type: 'EPG' }, []],
  [
    'a locked film',
    { id: 7, type: 'VOD', accessLevel: 'DENIED' },
    [
      [
        'play',
        {
          adConfig: place,
          content: { id: 7, type: 'VOD', accessLevel: 'DENIED', state: 'locked' },
        },
      ],
    ],
  ],
])('what a press on the card of %s does', (_, item, expected) => {
  openCard(item, place);
  expect(done).toEqual(expected);
});

test.each([
  ['plays its event', async () => ({ id: 9, type: 'LIVE', live: true }), true],
  ['says so when the event is unknown', () => Promise.reject('gone'), false],
])('the card of what is on now %s, and its event is looked up', async (_, answer, isKnown) => {
  vi.spyOn(ContentApi, 'getById').mockImplementation(answer as typeof ContentApi.getById);
  await openChannelCard({ id: '3.17', type: 'EPG', eventId: 9 }, place);
  const request = {
    adConfig: { iuLevelFour: 'home', neighbourhood: 'New films' },
    content: { id: 9, type: 'LIVE', subEvents: [], state: 'live_started' },
  };
  expect(done).toEqual([
    isKnown ? ['play', request] : ['notice'],
    ['[Content] FETCH_CONTENT_BY_ID_REQUEST', { id: 9, type: 'LIVE', force: true }],
  ]);
});
