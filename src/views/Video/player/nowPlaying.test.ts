/*
 * Checks which title, texts and times the player gets for films, channels, events and past
 * programmes. The cases share a channel whose programme runs from 20:00 to 21:00 UTC, and override
 * parts of it to show which source of data wins.
 */
import { expect, test } from 'vitest';
import type { EpgProgramme } from '../../../lib/store/content/model';
import type { SessionVideo } from '../../../lib/store/video/model';
import { getMetadata, getNowPlayingData } from './nowPlaying';

/**
 * Months count from 0, so `at(20)` is the same moment as the programme's `startDate`.
 */
const at = (hour: number) => Date.UTC(2026, 0, 1, hour);
const programme = {
  programme: 'Evening News',
  description: 'What happened today',
  thumbnailUrl: 'news.jpg',
  startDate: '2026-01-01T20:00:00.000Z',
  endDate: '2026-01-01T21:00:00.000Z',
};
const channel: SessionVideo = {
  type: 'LIVE',
  title: 'Channel One',
  description: 'All day long',
  thumbnailUrl: 'channel.jpg',
  programmingInfo: {
    channelId: 1,
    channelLogoUrl: 'logo.png',
    secondaryChannelLogoUrl: 'other.png',
    currentProgramme: programme,
  },
};
/**
 * It has no `programme`, so its title comes from `episode`.
 */
const pastProgramme: EpgProgramme = {
  id: 5,
  episode: 'The Match',
  startDate: at(17),
  endDate: at(19),
};

// `toEqual` ignores undefined properties, so a `channelLogoUrl` without a value doesn't fail the
// test.
test('the controls display the programme of a channel', () => {
  expect(getMetadata({ data: channel })).toEqual({
    type: 'LIVE',
    title: 'Evening News',
    description: 'What happened today',
    thumbnailUrl: 'news.jpg',
  });
});

test('missing data of a programme is replaced by that of the channel', () => {
  const data = { ...channel, programmingInfo: { currentProgramme: { episode: 'Part 2' } } };
  expect(getMetadata({ data })).toEqual({
    type: 'LIVE',
    title: 'Part 2',
    description: 'All day long',
    thumbnailUrl: 'channel.jpg',
  });
});

const onChannel = { channelLogoUrl: 'logo.png', dateFormat: 'h:mm a' };
// Durations are in seconds: an event that starts at 18:00 and lasts 7200 ends at 20:00. In the
// case of the past programme, `epgItem` is also set, to show that its times are ignored.
test.each<[string, SessionVideo, EpgProgramme | undefined, object]>([
  ['a film has no times', { type: 'VOD', title: 'The Night' }, undefined, { title: 'The Night' }],
  [
    'a channel has the times of its programme',
    channel,
    undefined,
    { title: 'Evening News', startDate: at(20), endDate: at(21), ...onChannel },
  ],
  [
    'a past programme has its own times',
    { ...channel, epgItem: { startTime: at(20), duration: 3600 } },
    pastProgramme,
    { title: 'The Match', startDate: at(17), endDate: at(19), ...onChannel },
  ],
  [
    'an event with an external guide has the times of that guide',
    { ...channel, epgItem: { title: 'Semi-final', startTime: at(18), duration: 7200 } },
    undefined,
    { title: 'Semi-final', startDate: at(18), endDate: at(20), ...onChannel },
  ],
  [
    'an event without a guide has a title but no times',
    { type: 'LIVE_EVENT', title: 'The Final' },
    undefined,
    { title: 'The Final', dateFormat: 'h:mm a' },
  ],
])('%s', (_, data, past, expected) => {
  expect(getNowPlayingData({ data, pastProgramme: past })).toEqual(expected);
});
