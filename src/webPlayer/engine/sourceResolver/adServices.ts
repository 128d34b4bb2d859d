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

/** Those who put advertisements into a stream on its way, as far as a player has them. */
export interface AdServices {
  ima?: {
    /** The stream that the service puts together, if there is one. */
    getGoogleImaDaiUrl: (streams?: StreamSources) => StreamSource | undefined;
    getImaExpiringSource: (request: ImaSourceRequest) => Promise<ResolvedSource>;
  };
  /** Gives nothing for a stream that is played from its own address. */
  getSsaiPlaybackUrl?: (request: SsaiRequest) => Promise<string | undefined>;
}
