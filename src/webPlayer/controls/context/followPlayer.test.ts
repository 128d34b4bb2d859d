/*
 * Checks how events of the player change the state of the controls. Each case fills a fresh state,
 * attaches `followPlayer` to a fake player, emits the events in order and compares the fields it
 * names with the result.
 */
import { expect, test } from 'vitest';
import { EventEmitter } from '../../../foundation/EventEmitter';
import type { PlayerEvents } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import { followPlayer } from './followPlayer';
import { createUiState, type PlayerUiState } from './state';

const logo = { url: '/logo.png' };
const breaks = [{ startTime: 10, duration: 5, isWatched: false }];

/**
 * The payload may be left out for events whose handler doesn't read it, such as `PLAYING`.
 */
type Event = [type: keyof PlayerEvents, payload?: object];

// Each row holds a name, the state before, the events and the expected part of the state after.
// The `ERROR` row with an empty payload shows that an error without a known type still loads the
// title, but doesn't count as blocked autoplay.
test.each<[string, before: Partial<PlayerUiState>, Event[], after: Partial<PlayerUiState>]>([
  ['blocked autoplay', {}, [['ERROR', { type: 'AUTO_PLAY_FAILURE' }]], { hasAutoplayFailed: true }],
  [
    'a start by the viewer, followed by another error',
    { hasAutoplayFailed: true, waiting: true },
    [['PLAYING'], ['ERROR', { type: 'SOURCE_ERROR' }]],
    { hasAutoplayFailed: false, hasPlayed: true, isPlaying: true, waiting: false },
  ],
  [
    'a stall',
    { isPlaying: true },
    [['WAITING']],
    { isPlaying: false, isPaused: false, waiting: true, isRebuffering: true },
  ],
  [
    'a pause during a stall',
    {},
    [['WAITING'], ['PAUSE']],
    { isPaused: true, waiting: false, isRebuffering: false },
  ],
  ['the start of a seek', {}, [['SEEKING', { seekingTo: 20 }]], { seekingTo: 20 }],
  ['the end of a seek', { seekingTo: 20 }, [['SEEKED']], { seekingTo: undefined }],
  ['a seek back from the end', {}, [['ENDED'], ['SEEKING', { seekingTo: 0 }]], { hasEnded: false }],
  [
    'the start on a device that controls the volume itself',
    {},
    [['READY']],
    { isReady: true, isReadonlyVolume: true },
  ],
  ['the start of the next video', {}, [['PLAY']], { title: 'Harbour', logo, posterUrl: undefined }],
  [
    'a video that cannot be found',
    {},
    [['ERROR', {}]],
    { title: 'Harbour', hasAutoplayFailed: false },
  ],
  [
    'the end of a video',
    { breaks, isPlayingBreak: true, logo },
    [['HANDLER_DESTROYING']],
    { breaks: [], isPlayingBreak: false, logo: undefined },
  ],
  [
    'the end of a video on a Chromecast receiver',
    { castState: 'CONNECTED', breaks, logo },
    [['HANDLER_DESTROYING']],
    { breaks, logo },
  ],
  [
    'a connection to a Chromecast receiver',
    {},
    [['CAST_STATE_CHANGE', { castState: 'CONNECTED', deviceName: 'Living Room' }]],
    { isCasting: true, castDeviceName: 'Living Room', showCast: true },
  ],
])('state of the controls after %s', (_, before, events, after) => {
  // A real emitter with just the getters these cases need. `getCastState` answers from the state
  // before, so the row with `CONNECTED` keeps its breaks and logo when the handler is destroyed.
  // `getIsRebuffering` is always true, so a `WAITING` event must set `isRebuffering`, and a later
  // `PAUSE` must reset it.
  const player = Object.assign(new EventEmitter<PlayerEvents>(), {
    getCanControlVolume: () => false,
    getCastState: () => before.castState,
    getIsPictureInPictureSupported: () => true,
    getIsRebuffering: () => true,
    getMediaInfo: () => ({ metadata: { title: 'Harbour', logo } }),
  });
  const state = createUiState();
  state.merge(before);
  followPlayer(player as unknown as Player, state);
  for (const [type, payload] of events) player.emit(type, payload as never);
  // Fields that a row doesn't mention are not compared.
  expect(state.get()).toMatchObject(after);
});
