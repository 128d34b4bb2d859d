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
  ['an upcoming event', 'event', event],
  ['a programme on air', 'liveStart', channel],
  ['a locked programme', 'described', { ...channel, accessLevel: 'DENIED' }],
  [
    'a channel without data of its programme',
    'described',
    { ...channel, startDate: start, endDate: end, programmingInfo: {} },
  ],
  ['a programme of other broadcasters', 'unavailable', { ...channel, accessLevel: 'GEOBLOCKED' }],
  ['a film that no plan includes', 'unavailable', { ...unopened, type: 'VOD' }],
  ['an upcoming event that no plan includes', 'unavailable', { ...event, ...unopened }],
  ['an event that is over', 'title', over, true],
  ['an event without a recording', 'unavailable', over, false],
  ['a locked event that is over', 'title', { ...over, accessLevel: 'DENIED' }],
])(
  'if the service describes the pages of titles, %s has the page "%s"',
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
