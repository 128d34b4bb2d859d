/*
 * Runs the rules for live content against a fake clock and chosen tenant settings. Each test gets
 * fresh modules through `client`, sets the time to a point around one programme from 20:00 to
 * 21:00 UTC, and checks the answer. The same times exist as strings and as numbers, because the
 * rules have to accept both.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

beforeEach(() => {
  // Forget loaded modules, so that settings of one test don't survive in the next.
  vi.resetModules();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
});

/**
 * Months count from 0 in `Date.UTC`, so this is 1 January.
 */
const [start, end] = [Date.UTC(2026, 0, 1, 20), Date.UTC(2026, 0, 1, 21)];
const asStrings = {
  startDate: new Date(start).toISOString(),
  endDate: new Date(end).toISOString(),
};
const asNumbers = { startDate: start, endDate: end };
/**
 * An empty object is enough for the next programme, since the rules only check that there is one.
 */
const channel = { programmingInfo: { currentProgramme: asStrings, nextProgramme: {} } };

const recordingSettings = {
  hasDvr: true,
  epgPlaybackContentStatus: 'ENABLED',
  currentProgramPlaybackStatus: 'RESTART',
};

/**
 * Fill in the settings before importing the rules. They use `isEpgPlaybackContentStatusEnabled` as
 * a plain value, not as a function, so a change after the import might go unnoticed.
 */
async function client(realm: Partial<typeof recordingSettings> = {}) {
  const { $realm } = await import('../../foundation/realm/service');
  Object.assign($realm.dataRaw, recordingSettings, realm);
  return import('./liveRules');
}

test.each([
  ['an event is on air from its first to its last millisecond', asNumbers],
  [
    'a channel is on air during its current programme, whatever its own times',
    { ...channel, startDate: 1, endDate: 2 },
  ],
])('%s', async (_, content) => {
  const { isContentLiveNow } = await client();
  // Both limits are inclusive: the results change only one millisecond outside them.
  const results = [start - 1, start, end, end + 1].map((now) => {
    vi.setSystemTime(now);
    return isContentLiveNow(content);
  });
  expect(results).toEqual([false, true, true, false]);
});

// `hasLiveContentEnded` treats a missing end as infinitely late, but here a missing end means not
// on air.
test('an event without an end time is not regarded as on air', async () => {
  const { isContentLiveNow } = await client();
  vi.setSystemTime(start);
  expect(isContentLiveNow({ startDate: start })).toBe(false);
});

test('a programme has ended when the next one is due', async () => {
  const { hasLiveContentEnded } = await client();
  vi.setSystemTime(end);
  expect(hasLiveContentEnded(channel)).toBe(false);
  vi.setSystemTime(end + 1);
  expect(hasLiveContentEnded(channel)).toBe(true);
  // Without a next programme, the current one doesn't count as over, even one millisecond after
  // its end.
  expect(hasLiveContentEnded({ programmingInfo: { currentProgramme: asStrings } })).toBe(false);
});

// Each row that expects false breaks one condition of the rule and keeps the others. After the
// programme, the answer is still true, because the next one is due.
test.each([
  ['during a programme', true, {}, channel, start],
  ['after a programme', true, {}, channel, end + 1],
  ['before a programme', false, {}, channel, start - 1],
  ['during an event without a guide', false, {}, asNumbers, start],
  ['without recordings', false, { hasDvr: false }, channel, start],
  [
    'where programmes cannot be restarted',
    false,
    { currentProgramPlaybackStatus: 'DISABLED' },
    channel,
    start,
  ],
  [
    'where the guide cannot play programmes',
    false,
    { epgPlaybackContentStatus: 'DISABLED' },
    channel,
    start,
  ],
])('%s, the viewer is asked whether to start live: %s', async (_, isAsked, realm, content, now) => {
  const { shouldShowInterstitial } = await client(realm);
  vi.setSystemTime(now);
  expect(shouldShowInterstitial(content)).toBe(isAsked);
});

test('the programme of a channel has its times in milliseconds, in whichever format they were sent', async () => {
  const { getEPGProgramme } = await client();
  const shownAs = (times: object) =>
    getEPGProgramme({ programmingInfo: { currentProgramme: { programme: 'News', ...times } } });
  expect(shownAs(asStrings)).toEqual({ programme: 'News', ...asNumbers });
  expect(shownAs(asNumbers)).toEqual({ programme: 'News', ...asNumbers });
  expect(getEPGProgramme({ programmingInfo: {} })).toBeNull();
});
