import { leaveOutEmptyParts } from '../../../platform/player/emptyParts';
import { type DeepPartial, mergeAll } from '../core/merge';
import type { HardwareSwitches } from '../drm/findKeySystems';
import type { EngineSettings } from './engine';

export interface ShakaHandlerOptions extends HardwareSwitches {
  /** Ask Android sets, too, how strongly they protect a picture. */
  experimentalSkipWidevineAndroidPatch: boolean;
  shakaConfig: DeepPartial<EngineSettings>;
}

/** A source that fails shall soon make room for the next one. */
const retryParameters = { baseDelay: 250 };

const defaults: ShakaHandlerOptions = {
  enableHardwareDrm: false,
  experimentalSkipWidevineAndroidPatch: false,
  shakaConfig: {
    abr: { useNetworkInformation: false },
    drm: { retryParameters },
    manifest: {
      retryParameters,
      dash: {
        // As many as a day has, all of which the viewer may go back to.
        initialSegmentLimit: 43_200,
        manifestPreprocessorTXml: leaveOutEmptyParts,
      },
    },
    streaming: {
      // What was loaded already is seen meanwhile.
      retryParameters: { baseDelay: 500, maxAttempts: 3 },
      // A video goes on without its captions.
      ignoreTextStreamFailures: true,
      bufferingGoal: 30,
    },
  },
};

export const createConfig = (options: DeepPartial<ShakaHandlerOptions> = {}): ShakaHandlerOptions =>
  mergeAll(defaults, options);
