import { bytesOf } from '../../../../foundation/bytes';

/**
 * Whether an answer can be a part of a film. A hotel that wants a sign-in, and some servers in trouble,
 * send a page in its place and call that a success. No text has such low bytes; each film has some at once.
 */
export const isMedia = (data: ArrayBuffer | ArrayBufferView) =>
  bytesOf(data)
    .subarray(0, 16)
    .some((byte) => byte < 9);
