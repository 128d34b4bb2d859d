/*
 * Checks which codecs the debug overlay gets, using fake handlers that offer only an id and an
 * engine with a stream getter.
 */
import { expect, test } from 'vitest';
import type { HandlerBase } from '../core/handlers/HandlerBase';
import type { Player } from '../core/Player';
import { TIZEN_HANDLER_ID } from './identity';
import { tizenInput } from './tizenInput';

const handlerOf = (id: string, getCurrentStreamInfo: () => object[]) =>
  ({
    getId: () => id,
    getEngine: () => ({ getCurrentStreamInfo }),
  }) as unknown as HandlerBase;
const sampleOf = (handler: HandlerBase) => tizenInput({} as Player, handler);

test('the debug overlay gets the codecs that AVPlay reports', () => {
  const video = { type: 'VIDEO', index: 0, extra_info: '{"fourCC":"H264"}' };
  // This text is not JSON, so parsing fails and the audio codec becomes null, while the video
  // codec is still found.
  const audio = { type: 'AUDIO', index: 0, extra_info: 'not known' };
  const expected = { audioCodec: null, videoCodec: 'H264' };
  expect(sampleOf(handlerOf(TIZEN_HANDLER_ID, () => [video]))).toEqual(expected);
  expect(sampleOf(handlerOf(TIZEN_HANDLER_ID, () => [audio, video]))).toEqual(expected);
  // Even if the getter throws, a Tizen handler gives an object with null codecs. Only a handler
  // with another id gives undefined.
  const refuse = () => {
    throw new Error('PLAYER_ERROR_INVALID_STATE');
  };
  expect(sampleOf(handlerOf(TIZEN_HANDLER_ID, refuse))?.videoCodec).toBeNull();
  expect(sampleOf(handlerOf('dash', () => [video]))).toBeUndefined();
});
