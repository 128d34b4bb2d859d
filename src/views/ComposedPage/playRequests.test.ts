import { expect, test } from 'vitest';
import type { ContentItem } from '../../lib/store/content/model';
import { getVideoOfButton, getVideoOfCard } from './playRequests';

const film: ContentItem = { id: 5, type: 'VOD' };
const locked: ContentItem = {
  ...{ id: 6, type: 'VOD', accessLevel: 'DENIED' },
  availablePurchases: [12, { id: 13 }] as never,
};
const lock = { state: 'locked', licenceIds: [12, 13] };
const season = { id: 7, type: 'season' };
const playlist = { id: 7, type: 'playlist' };
const inSeason = { type: 'VOD_SEASON', seasonId: 7 };
const inPlaylist = { type: 'VOD_PLAYLIST', playlistId: 7 };

test.each<[string, ContentItem, typeof season, object | undefined]>([
  ['an episode', film, season, inSeason],
  ['a film of a playlist', film, playlist, inPlaylist],
  [
    'an episode in a playlist, followed by the next one of its season',
    { ...film, episodeInformation: { season: 8 } },
    playlist,
    { type: 'VOD_SEASON', seasonId: 8 },
  ],
  ['a locked film, with the plans that include it', locked, playlist, { ...inPlaylist, ...lock }],
  [
    'a live event, without a list',
    { id: 5, type: 'LIVE', live: true },
    playlist,
    { type: 'LIVE', state: 'live_started' },
  ],
  ['nothing for a playlist', { id: 5, type: 'VOD_PLAYLIST' }, playlist, undefined],
  ['nothing for a link', { id: 5, type: 'SECTION_LINK' }, playlist, undefined],
  ['nothing for a channel of the guide', { id: 5, type: 'EPG' }, playlist, undefined],
])('a press on a card plays %s', (_, item, list, played) => {
  const content = getVideoOfCard(item, list);
  if (!played) expect(content).toBeUndefined();
  else expect(content).toMatchObject({ id: item.id, ...played });
});

test.each([
  ['an unlocked episode after a locked one', 5, season, inSeason],
  ['a locked video after an unlocked one', 6, playlist, { ...inPlaylist, ...lock }],
  ['a video that has not been loaded yet', 60, playlist, inPlaylist],
])('the button of a list plays %s', (_, videoId, list, played) => {
  expect(getVideoOfButton(videoId, list, [locked, film])).toEqual({ id: videoId, ...played });
});
