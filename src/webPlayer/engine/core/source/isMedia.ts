import { bytesOf } from '../../../../foundation/bytes';

/**
 * Whether a response can be a video segment, and not a web page such as the sign-in page of a hotel
 * network. Segments have a byte below 9 near their start, but texts don't.
 */
export const isMedia = (data: ArrayBuffer | ArrayBufferView) =>
  bytesOf(data)
    .subarray(0, 16)
    .some((byte) => byte < 9);
