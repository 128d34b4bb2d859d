import { removeEmptyPeriods } from '../../../platform/player/emptyPeriods';
import { type DeepPartial, mergeAll } from '../core/merge';
import type { HardwareSwitches } from '../drm/findKeySystems';
import type { EngineSettings } from './engine';

export interface ShakaHandlerOptions extends HardwareSwitches {
  /**
   * Whether to look for hardware decryption with Widevine on Android, too, where the browser chooses
   * the security level by default.
   */
  experimentalSkipWidevineAndroidPatch: boolean;
  shakaConfig: DeepPartial<EngineSettings>;
}

/**
 * Repeats requests for manifests and licences after a short delay. If a source fails, the client can
 * then soon try the next one.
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
        // The number of segments in one day if each lasts two seconds. The viewer can seek back that
        // far.
        initialSegmentLimit: 43_200,
        manifestPreprocessorTXml: removeEmptyPeriods,
      },
    },
    streaming: {
      // Wait longer between the attempts to load a segment, because the buffered video plays in the
      // meantime.
      retryParameters: { baseDelay: 500, maxAttempts: 3 },
      // Continue the video if its captions can't be loaded.
      ignoreTextStreamFailures: true,
      bufferingGoal: 30,
    },
  },
};

export const createConfig = (options: DeepPartial<ShakaHandlerOptions> = {}): ShakaHandlerOptions =>
  mergeAll(DEFAULT_CONFIG, options);
