import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
});

const [start, end] = [Date.UTC(2026, 0, 1, 20), Date.UTC(2026, 0, 1, 21)];
const inWords = { startDate: new Date(start).toISOString(), endDate: new Date(end).toISOString() };
const inNumbers = { startDate: start, endDate: end };
const channel = { programmingInfo: { currentProgramme: inWords, nextProgramme: {} } };

const recorded = {
  hasDvr: true,
  epgPlaybackContentStatus: 'ENABLED',
  currentProgramPlaybackStatus: 'RESTART',
};

async function client(realm: Partial<typeof recorded> = {}) {
  const { $realm } = await import('../../foundation/realm/service');
  Object.assign($realm.dataRaw, recorded, realm);
  return import('./liveRules');
}

test.each([
  ['an event is on air from its first to its last millisecond', inNumbers],
  [
    'so is a programme, whatever the times of its channel',
    { ...channel, startDate: 1, endDate: 2 },
  ],
])('%s', async (_, content) => {
  const { isContentLiveNow } = await client();
  const seen = [start - 1, start, end, end + 1].map((now) => {
    vi.setSystemTime(now);
    return isContentLiveNow(content);
  });
  expect(seen).toEqual([false, true, true, false]);
});

test('what has no end is not known to be on air', async () => {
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
  expect(hasLiveContentEnded({ programmingInfo: { currentProgramme: inWords } })).toBe(false);
});

test.each([
  ['during a programme', true, {}, channel, start],
  ['after it', true, {}, channel, end + 1],
  ['before it', false, {}, channel, start - 1],
  ['during an event without a guide', false, {}, inNumbers, start],
  ['where nothing is recorded', false, { hasDvr: false }, channel, start],
  [
    'where a programme cannot begin anew',
    false,
    { currentProgramPlaybackStatus: 'DISABLED' },
    channel,
    start,
  ],
  ['in a guide of names', false, { epgPlaybackContentStatus: 'DISABLED' }, channel, start],
])('%s, the viewer is asked where to start: %s', async (_, isAsked, realm, content, now) => {
  const { shouldShowInterstitial } = await client(realm);
  vi.setSystemTime(now);
  expect(shouldShowInterstitial(content)).toBe(isAsked);
});

test('the programme of a channel has its times in milliseconds, however they were sent', async () => {
  const { getEPGProgramme } = await client();
  const shownAs = (times: object) =>
    getEPGProgramme({ programmingInfo: { currentProgramme: { programme: 'News', ...times } } });
  expect(shownAs(inWords)).toEqual({ programme: 'News', ...inNumbers });
  expect(shownAs(inNumbers)).toEqual({ programme: 'News', ...inNumbers });
  expect(getEPGProgramme({ programmingInfo: {} })).toBeNull();
});
