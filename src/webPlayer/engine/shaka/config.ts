import { removeEmptyPeriods } from '../../../platform/player/emptyPeriods';
import { type DeepPartial, mergeAll } from '../core/merge';
import type { HardwareSwitches } from '../drm/findKeySystems';
import type { EngineSettings } from './engine';

export interface ShakaHandlerOptions extends HardwareSwitches {
  /**
   * Whether `enableHardwareDrm` also applies on Android. By default, the browser chooses the security
   * level of Widevine there.
   */
  experimentalSkipWidevineAndroidPatch: boolean;
  shakaConfig: DeepPartial<EngineSettings>;
}

/**
 * Delay before the first retry of a request for a manifest or a licence, in milliseconds. It is short,
 * so that the retries end soon and the client can try another source.
 */
const retryParameters = { baseDelay: 250 };

const DEFAULT_CONFIG: ShakaHandlerOptions = {
  enableHardwareDrm: false,
  experimentalSkipWidevineAndroidPatch: false,
  shakaConfig: {
    abr: { useNetworkInformation: false },
    drm: { retryParameters },
    manifest: {
      retryParameters,
      dash: {
        // Let the viewer seek back one day: this is the number of segments if each lasts two seconds.
        initialSegmentLimit: 43_200,
        manifestPreprocessorTXml: removeEmptyPeriods,
      },
    },
    streaming: {
      // Use a longer retry delay for segments than for manifests, because the buffered video plays in
      // the meantime.
      retryParameters: { baseDelay: 500, maxAttempts: 3 },
      // Keep playing if subtitles can't be loaded.
      ignoreTextStreamFailures: true,
      bufferingGoal: 30,
    },
  },
};

export const createConfig = (options: DeepPartial<ShakaHandlerOptions> = {}): ShakaHandlerOptions =>
  mergeAll(DEFAULT_CONFIG, options);
