import { expect, test, vi } from 'vitest';
import { $realm } from '../../../foundation/realm/service';
import type { SessionVideo } from '../../../lib/store/video/model';

const [start, now, end] = [
  Date.UTC(2026, 0, 1, 20),
  Date.UTC(2026, 0, 1, 21),
  Date.UTC(2026, 0, 2),
];
const event: SessionVideo = { type: 'LIVE', live: false, startDate: end };
const channel: SessionVideo = {
  ...{ type: 'LIVE', live: true },
  programmingInfo: { currentProgramme: { startDate: start, endDate: end } },
};

const unopened: SessionVideo = { accessLevel: 'DENIED', availablePurchases: [] };
const over: SessionVideo = { ...event, startDate: start, hasEnded: true };

test.each<[string, string, SessionVideo, boolean?]>([
  ['a film', 'described', { type: 'VOD' }],
  ['an event on air', 'described', { ...event, live: true }],
  ['an event still to come', 'event', event],
  ['a programme on air', 'liveStart', channel],
  ['a locked programme', 'described', { ...channel, accessLevel: 'DENIED' }],
  [
    'a channel that does not say what is on air',
    'described',
    { ...channel, startDate: start, endDate: end, programmingInfo: {} },
  ],
  ['a programme that is shown elsewhere', 'unavailable', { ...channel, accessLevel: 'GEOBLOCKED' }],
  ['a film that no plan opens', 'unavailable', { ...unopened, type: 'VOD' }],
  ['an event still to come that no plan opens', 'unavailable', { ...event, ...unopened }],
  ['an event that is over', 'title', over, true],
  ['one of which there is no recording', 'unavailable', over, false],
  ['a locked event that is over', 'title', { ...over, accessLevel: 'DENIED' }],
])(
  'in a realm that describes its titles, %s has the page "%s"',
  async (_, page, video, hasRecording) => {
    vi.setSystemTime(now);
    Object.assign($realm.dataRaw, {
      ...{ hasDvr: true, epgPlaybackContentStatus: 'ENABLED' },
      currentProgramPlaybackStatus: 'RESTART',
    });
    const { pageOf } = await import('./pageRules');
    expect(pageOf(video, hasRecording)).toBe(page);
  },
);
