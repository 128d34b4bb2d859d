import type { Player } from '../core/Player';
import type { DrmOptions, ResolvedSource } from '../core/types';
import type { ImaOptions, StreamSource, StreamSources } from './types';

interface ImaSourceRequest extends ImaOptions {
  player: Player;
  daiUrl: string;
  drm?: DrmOptions;
  isLive: boolean;
}

interface SsaiRequest {
  player: Player;
  url: string;
  isLive: boolean;
  adsMetadata: unknown;
  adsConfiguration?: unknown;
}

/**
 * The services that insert advertisements into a stream before the device loads it. Each one is
 * optional.
 */
export interface AdServices {
  ima?: {
    /** Returns the stream into which Google inserts advertisements, or undefined if there is none. */
    getGoogleImaDaiUrl: (streams?: StreamSources) => StreamSource | undefined;
    getImaExpiringSource: (request: ImaSourceRequest) => Promise<ResolvedSource>;
  };
  /** Returns the URL of the stream with advertisements, or undefined to play the stream without any. */
  getSsaiPlaybackUrl?: (request: SsaiRequest) => Promise<string | undefined>;
}
