import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { $tokens } from '../../../foundation/tokens';
import { restartNote } from '../../../platform/application';
import { storeChange, storeEntry, withRecentChanges, withRecentEntries } from './recentChanges';

beforeEach(() => {
  restartNote.recentChanges = undefined;
  $tokens.claims = { sub: 'account', pro: { id: 'adult', tp: 'a' } };
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
});

const film = (watchProgress?: number) => ({ id: 1, type: 'VOD_VIDEO', watchProgress });
/** Returns the position in a response that contains the film in a row. */
const positionIn = (watchProgress?: number, address?: string) =>
  withRecentChanges({ rows: [{ films: [null, film(watchProgress)] }] }, { address }).rows[0]
    ?.films[1]?.watchProgress;

test('a response keeps its values, except for those that this device has replaced within the last minute', () => {
  storeChange(film(10), { watchProgress: 20 });
  vi.advanceTimersByTime(50_000);
  storeChange(film(20), { watchProgress: 30 });
  expect([10, 20, 30, 40, undefined].map((sent) => positionIn(sent))).toEqual([
    30,
    30,
    30,
    40,
    undefined,
  ]);
  vi.advanceTimersByTime(20_000);
  expect([10, 20].map((sent) => positionIn(sent))).toEqual([10, 30]);
  vi.advanceTimersByTime(50_000);
  expect(positionIn(20)).toBe(20);
});

test('a missing field is older than a change if the field was empty before', () => {
  storeChange(film(0), { watchProgress: 30 });
  expect(positionIn(undefined)).toBe(30);
});

test('an address is trusted again after it has sent the change, unless the change is a lasting one', () => {
  const forget = storeChange(film(10), { watchProgress: 30 });
  expect(['/a', '/b'].map((address) => positionIn(10, address))).toEqual([30, 30]);
  positionIn(30, '/a');
  expect(['/a', '/b', undefined].map((address) => positionIn(10, address))).toEqual([10, 30, 30]);
  forget();
  expect(positionIn(10)).toBe(10);

  storeChange(film(10), { watchProgress: 20 });
  storeChange(film(20), { watchProgress: 30 })();
  expect(positionIn(10)).toBe(20);

  storeChange(film(10), { watchProgress: 30 }, { isLasting: true });
  positionIn(30, '/a');
  expect(positionIn(10, '/a')).toBe(30);
});

test("a profile never becomes an adult's because of a remembered change, and no PIN is remembered", () => {
  const profile = { profileId: 'p', type: 'CHILD', pinProtection: 'PROTECTED' };
  storeChange(profile, { type: 'ADULT', pinProtection: 'UNPROTECTED' });
  storeChange(profile, { preferences: { parentalPin: '2468', parentalLocked: true } });
  expect(withRecentChanges(profile)).toEqual(profile);
  storeEntry('PROFILE', { ...profile, preferences: { parentalPin: '2468' } }, true);
  expect(JSON.stringify(restartNote)).not.toMatch(/2468|parental|pinProtection/);
});

test('changes of a profile apply to the whole account, and others only to the profile that made them, with the same rights', () => {
  const profile = { profileId: 'p', preferences: { language: 'en_US', autoAdvance: true } };
  storeChange(profile, { preferences: { language: 'de_DE' } });
  storeChange(film(10), { watchProgress: 30 });
  const changed = { ...profile, preferences: { language: 'de_DE', autoAdvance: true } };
  expect(positionIn(10)).toBe(30);
  for (const claims of [
    { pro: { id: 'other', tp: 'a' } },
    { pro: { id: 'adult', tp: 'c' } },
    { pro: { id: 'adult', tp: 'a' }, par: true },
  ] as const) {
    $tokens.claims = { sub: 'account', ...claims };
    expect(withRecentChanges([profile])).toEqual([changed]);
    expect(positionIn(10)).toBe(10);
  }
  $tokens.claims = { sub: 'other' };
  expect(withRecentChanges([profile])).toEqual([profile]);
});

test('an added entry contains its later changes, but not those of another profile', () => {
  storeEntry('LIST', film(10), true);
  storeChange(film(10), { watchProgress: 20 });
  $tokens.claims = { sub: 'account', pro: { id: 'child', tp: 'c' } };
  storeChange(film(10), { watchProgress: 30 });
  $tokens.claims = { sub: 'account', pro: { id: 'adult', tp: 'a' } };
  expect(withRecentEntries('LIST', []).added).toEqual([film(20)]);
});

test('a list lacks removed entries and contains added ones, until another device changes it', () => {
  const [first, second, third] = [1, 2, 3].map((id) => ({ id, type: 'VOD' }));
  if (!first || !second || !third) return;
  const list = (...entries: object[]) => withRecentEntries('LIST', entries, { address: '/list' });
  storeEntry('LIST', first, false);
  storeEntry('LIST', second, true);
  storeEntry('LIST', third, true);
  expect(list(first)).toEqual({ kept: [], added: [third, second] });
  expect(list(third, second)).toEqual({ kept: [third, second], added: [] });
  expect(list(first)).toEqual({ kept: [first], added: [] });
});
