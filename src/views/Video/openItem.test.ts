/*
 * Checks which list `openListOf` chooses when the viewer leaves the player, by the page and id
 * passed to the mocked `popTo` and by the returned boolean.
 */
import { expect, test, vi } from 'vitest';
import { popTo } from '../../navigation/navigator';
import { openListOf } from './openItem';

vi.mock('../../navigation/navigator');

const episode = { episodeInformation: { season: 2 } };

test.each([
  ['the season that an episode belongs to', episode, { seasonId: 1 }, ['Season', { id: 2 }]],
  ['the season of an episode that was opened elsewhere', episode, {}, ['Season', { id: 2 }]],
  ['the playlist, also for an episode', episode, { playlistId: 7 }, ['Playlist', { id: 7 }]],
  ['no other page for a film', {}, {}, undefined],
])('the player returns to %s', (_, video, place, expected) => {
  // Calls add up across the rows, so without this `calls[0]` would still be the call of the first
  // row.
  vi.mocked(popTo).mockClear();
  expect(openListOf(video, place)).toBe(Boolean(expected));
  expect(vi.mocked(popTo).mock.calls[0]).toEqual(expected);
});
