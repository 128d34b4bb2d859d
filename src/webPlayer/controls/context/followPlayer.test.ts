import { expect, test } from 'vitest';
import { EventEmitter } from '../../../foundation/EventEmitter';
import type { PlayerEvents } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import { followPlayer } from './followPlayer';
import { createUiState, type PlayerUiState } from './state';

const logo = { url: '/logo.png' };
const breaks = [{ startTime: 10, duration: 5, isWatched: false }];

type Event = [type: keyof PlayerEvents, payload?: object];

test.each<[string, before: Partial<PlayerUiState>, Event[], after: Partial<PlayerUiState>]>([
  [
    'a video that the browser does not let begin',
    {},
    [['ERROR', { type: 'AUTO_PLAY_FAILURE' }]],
    { hasAutoplayFailed: true },
  ],
  [
    'another error, after the viewer has begun it',
    { hasAutoplayFailed: true, waiting: true },
    [['PLAYING'], ['ERROR', { type: 'SOURCE_ERROR' }]],
    { hasAutoplayFailed: false, hasPlayed: true, isPlaying: true, waiting: false },
  ],
  [
    'a picture that stops',
    { isPlaying: true },
    [['WAITING']],
    { isPlaying: false, isPaused: false, waiting: true, isRebuffering: true },
  ],
  [
    'a pause while it stands',
    {},
    [['WAITING'], ['PAUSE']],
    { isPaused: true, waiting: false, isRebuffering: false },
  ],
  ['a search', {}, [['SEEKING', { seekingTo: 20 }]], { seekingTo: 20 }],
  ['its end', { seekingTo: 20 }, [['SEEKED']], { seekingTo: undefined }],
  ['a way back from the end', {}, [['ENDED'], ['SEEKING', { seekingTo: 0 }]], { hasEnded: false }],
  ['a set with a volume of its own', {}, [['READY']], { isReady: true, isReadonlyVolume: true }],
  ['the next video', {}, [['PLAY']], { title: 'Harbour', logo, posterUrl: undefined }],
  ['one that cannot be found', {}, [['ERROR', {}]], { title: 'Harbour', hasAutoplayFailed: false }],
  [
    'the end of a video',
    { breaks, isPlayingBreak: true, logo },
    [['HANDLER_DESTROYING']],
    { breaks: [], isPlayingBreak: false, logo: undefined },
  ],
  [
    'the end of a video at a receiver',
    { castState: 'CONNECTED', breaks, logo },
    [['HANDLER_DESTROYING']],
    { breaks, logo },
  ],
  [
    'a receiver',
    {},
    [['CAST_STATE_CHANGE', { castState: 'CONNECTED', deviceName: 'Living Room' }]],
    { isCasting: true, castDeviceName: 'Living Room', showCast: true },
  ],
])('what the controls know after %s', (_, before, events, after) => {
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
  expect(state.get()).toMatchObject(after);
});
