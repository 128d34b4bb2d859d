import type { StreamSource } from '../../../lib/store/video/model';
import type { ImaStreamConfig } from '../../../platform/player/contract';

/** What kind of stream an address leads to. */
export const ContentTypes = {
  HLS: 'application/x-mpegURL',
  DASH: 'application/dash+xml',
} as const;

/** One of the ways in which a video can be played. */
export interface PlayerSource extends StreamSource {
  contentType: (typeof ContentTypes)[keyof typeof ContentTypes];
  /** Of a stream that the advertising service puts together. */
  ima?: ImaStreamConfig;
}
