import type { StreamSource } from '../../../lib/store/video/model';
import type { ImaStreamConfig } from '../../../platform/player/contract';

export const ContentTypes = {
  HLS: 'application/x-mpegURL',
  DASH: 'application/dash+xml',
} as const;

/** A stream of a video, with the data that the player needs to play it. */
export interface PlayerSource extends StreamSource {
  contentType: (typeof ContentTypes)[keyof typeof ContentTypes];
  /** Position of the stream in the service's list of streams in this format. */
  index: number;
  /** Parameters for a stream that the advertising service provides. */
  ima?: ImaStreamConfig;
}
