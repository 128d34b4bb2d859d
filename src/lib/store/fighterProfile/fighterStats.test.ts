/*
 * Checks the texts and numbers that are shown for a fighter. Most cases pass a small record
 * straight to `transformFighterStats`, and the last test goes through the selector, which has to
 * cope with data that isn't a proper list.
 */
import { expect, test } from 'vitest';
import type { AppState } from '../slices';
import { type FighterStatsModel, getHeightInFeet, transformFighterStats } from './fighterStats';
import type { FighterProfileRecord } from './model';
import { FighterProfileSelectors } from './selectors';

const lost = { outcome: 'LOSS', winMethod: 'KO_TKO' };

// Each row has a title, a record and only those results that matter for it. A streak needs at
// least 3 wins. A height of 71 is split into 5 * 12 + 11, and the parts of a date are joined
// without leading zeros.
test.each<[string, FighterProfileRecord, Partial<FighterStatsModel>]>([
  ['wins, losses and draws are combined', { wins: 20, losses: 3, draws: 0 }, { record: '20-3-0' }],
  ['two consecutive wins are not a streak', { records: { winsStreak: 2 } }, { streak: undefined }],
  ['three consecutive wins are a streak', { records: { winsStreak: 3 } }, { streak: 3 }],
  [
    'measurements have a unit',
    { weight: 155, height: 71, armReach: 74.5 },
    { weight: '155 lbs', height: `5' 11"`, reach: '74.5"' },
  ],
  [
    '0 means an unknown measurement, but is a valid number of wins',
    { weight: 0, height: 0, armReach: 0, records: { winsByKo: 0 } },
    { weight: undefined, height: undefined, reach: undefined, winsByKo: 0 },
  ],
  [
    'the latest fight is the first in the list',
    {
      fights: [
        { ...lost, date: [2026, 3, 9], opponent: { firstName: 'Ada', lastName: 'Orr' } },
        {},
      ],
    },
    { result: ['loss', 'koTko'], date: '2026-3-9', opponent: 'A Orr' },
  ],
  [
    'an outcome is displayed without a method',
    { fights: [{ outcome: 'DRAW' }] },
    { result: ['draw'] },
  ],
  [
    'a method is not displayed without an outcome',
    { fights: [{ winMethod: 'DQ' }] },
    { result: [] },
  ],
  [
    'there is one photo for each corner',
    { fighterGallery: [{ mediaType: 'BLUE_CORNER', imgUrl: '/blue' }] },
    { photos: { red: undefined, blue: '/blue' } },
  ],
  [
    'a fighter without any data is valid',
    {
      fights: null,
      records: null,
      fighterGallery: null,
      grappling: null,
      significantStrikes: null,
    },
    { record: '0-0-0', result: [], date: undefined },
  ],
])('%s', (_, fighter, expected) => {
  expect(transformFighterStats(fighter)).toMatchObject(expected);
});

// The height is rounded before it is split into feet and inches: 71.6 becomes 72 and so 6' 0".
// Rounding only the remainder would give 5' 12".
test.each([
  [71.4, `5' 11"`],
  [71.6, `6' 0"`],
])('%f inches are %s', (inches, height) => expect(getHeightInFeet(inches)).toBe(height));

// Anything but a list gives null, while a list only loses its empty entries.
test.each([
  ['a message instead of the list', { message: 'busy' }, null],
  [
    'a gap in the list',
    [null, { lastName: 'Orr' }],
    [expect.objectContaining({ lastName: 'Orr' })],
  ],
])('%s does not count as a fighter', (_, data, expected) => {
  // `getData` needs just this slice, so the rest of the state is left out and the type is forced.
  const fighterProfile = { data, isFetching: false, error: false };
  const state = { fighterProfile } as unknown as AppState;
  expect(FighterProfileSelectors.getData(state).data).toEqual(expected);
});
