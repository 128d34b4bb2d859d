import type { PlayerConfigFragment } from '../core/config';
import type { StreamInfo } from '../sourceResolver/types';

/** Puts a configuration together; only its owner knows from what. */
export interface ConfigurationBuilder<Given extends unknown[]> {
  finalize: (...given: Given) => Promise<void>;
  getConfiguration: () => PlayerConfigFragment | PlayerConfigFragment[];
}

export interface ListenerProps {
  /** Shows and hides the client's own spinner. */
  setLoading: (isLoading: boolean) => void;
  onVideoEnded: () => void;
  /** In seconds of the programme, without its advertisements. */
  onTimeUpdate: (time: number) => void;
  onReady: () => void;
}

export type Streams = Pick<StreamInfo, 'ads' | 'dash' | 'hls'>;

export interface VideoToPlay extends Streams {
  id: number | string;
  title: string;
  type: string;
  adsConfiguration?: unknown;
  /** When the streaming service told of the streams, in milliseconds since 1970. */
  sourcesRequestedAt: number;
  subtitles?: { lang: string; url: string }[];
  /** The address of a file with small pictures of the whole video. */
  thumbnailsPreview?: string;
  listenerProps: ListenerProps;
  startFrom?: number | Date | null;
  startOfProgramme?: number | Date;
  endOfProgramme?: number | Date;
  /** Whether playback ends with the programme: the next one is not part of the video. */
  stopAtEnd?: boolean;
  correlationId?: string;
  realm?: string;
  logoOptions?: Record<string, unknown>;
}
