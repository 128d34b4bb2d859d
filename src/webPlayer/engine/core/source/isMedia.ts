import { bytesOf } from '../../../../foundation/bytes';

/**
 * Whether a response can be a segment of a video. Hotel networks that require a login, and some broken
 * servers, send a web page with status 200 instead. Segments have a byte below 9 near their start, but
 * texts don't.
 */
export const isMedia = (data: ArrayBuffer | ArrayBufferView) =>
  bytesOf(data)
    .subarray(0, 16)
    .some((byte) => byte < 9);
