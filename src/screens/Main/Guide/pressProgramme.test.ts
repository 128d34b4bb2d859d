/*
 * Presses one programme per case and compares what is played with a list of labels. Both functions
 * that start playback are mocks: a call of navigateToLiveChannel becomes 'live', and the first
 * request to playVideoHandler gives the other two labels, depending on its content.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { EContentType } from '../../../lib/store/content/vocabulary';
import { ONE_HOUR } from '../../../localisation/dates';
import { pressProgramme } from './pressProgramme';

/**
 * Vitest moves vi.mock above the imports, so the values that the factories use must be created in
 * vi.hoisted.
 */
const realm = vi.hoisted(() => ({ isSwitchedOn: false }));
const playVideoHandler = vi.hoisted(() => vi.fn());
const navigateToLiveChannel = vi.hoisted(() => vi.fn());
vi.mock('../../../views/Video/playEntry', () => ({
  playVideoHandler,
  // A getter, so that each case reads the present switch. A plain property would keep the value
  // from when the factory ran.
  get isEpgPlaybackContentStatusEnabled() {
    return realm.isSwitchedOn;
  },
}));
vi.mock('../../../views/Video/navigateToLiveChannel', () => ({ navigateToLiveChannel }));

beforeEach(() => vi.clearAllMocks());

const past = 'the past programme';
const withChannelId = 'with the id of the channel';
type Case = [realm: 'on' | 'off', start: number, liveEventId: number | undefined, plays: string[]];

// With the switch on, a start 3 hours ago needs a liveEventId, and a start 25 hours ago is beyond
// the playable day.
test.each<Case>([
  ['on', -0.5, 7, ['live']],
  ['on', -3, 7, [past]],
  ['on', -3, undefined, []],
  ['on', -25, 7, []],
  ['on', 1, 7, []],
  ['off', -0.5, 7, [withChannelId]],
  ['off', -3, undefined, [past, withChannelId]],
  ['off', 1, 7, [past, withChannelId]],
])(
  'with playback of programmes %s, a press on a programme that starts in %d hours (event: %s) plays %j',
  (...given) => {
    const [state, hours, liveEventId, plays] = given;
    realm.isSwitchedOn = state === 'on';
    const startDate = Date.now() + hours * ONE_HOUR;
    const programme = { id: 1, startDate, endDate: startDate + ONE_HOUR };
    const channel = { id: '3.17', eventId: 7, liveEventId, type: EContentType.EPG };
    pressProgramme(channel, programme, 'sport');

    // Without a call, the request is undefined and no label of playVideoHandler is added.
    const [request] = playVideoHandler.mock.calls[0] ?? [];
    expect([
      ...(navigateToLiveChannel.mock.calls.length ? ['live'] : []),
      ...(request?.content.pastProgramme === programme ? [past] : []),
      ...(request?.content.channelId === '3.17' ? [withChannelId] : []),
    ]).toEqual(plays);
  },
);
