import type { StreamSource } from '../../../lib/store/video/model';
import type { ImaStreamConfig } from '../../../platform/player/contract';

export const ContentTypes = {
  HLS: 'application/x-mpegURL',
  DASH: 'application/dash+xml',
} as const;

/** A stream with which a video can be played. */
export interface PlayerSource extends StreamSource {
  contentType: (typeof ContentTypes)[keyof typeof ContentTypes];
  /** Parameters for a stream that the advertising service provides. */
  ima?: ImaStreamConfig;
}
