import type { PlayerConfigFragment } from '../core/config';
import type { StreamInfo } from '../sourceResolver/types';

/**
 * Creates the configuration of a player. Call `finalize` before `getConfiguration`: it adds settings
 * that depend on the video, such as the preferred languages.
 */
export interface ConfigurationBuilder<Args extends unknown[]> {
  finalize: (...args: Args) => Promise<void>;
  getConfiguration: () => PlayerConfigFragment | PlayerConfigFragment[];
}

export interface ListenerProps {
  /** Displays or hides the client's loading indicator. */
  setLoading: (isLoading: boolean) => void;
  onVideoEnded: () => void;
  /** Called with the position in seconds, without the time of advertisements. */
  onTimeUpdate: (time: number) => void;
  onReady: () => void;
}

export type Streams = Pick<StreamInfo, 'ads' | 'dash' | 'hls'>;

export interface VideoToPlay extends Streams {
  id: number | string;
  title: string;
  type: string;
  adsConfiguration?: unknown;
  /** Time at which the client loaded the streams from the service, in milliseconds since 1970. */
  sourcesRequestedAt: number;
  subtitles?: { lang: string; url: string }[];
  /** URL of the BIF file with the thumbnails of the video. */
  thumbnailsPreview?: string;
  listenerProps: ListenerProps;
  startFrom?: number | Date | null;
  startOfProgramme?: number | Date;
  endOfProgramme?: number | Date;
  /**
   * Whether playback stops at `endOfProgramme`. Otherwise it continues with the next programme in the
   * stream.
   */
  stopAtEnd?: boolean;
  correlationId?: string;
  realm?: string;
  logoOptions?: Record<string, unknown>;
}
