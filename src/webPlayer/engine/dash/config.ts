import type { MediaPlayerSettingClass } from 'dashjs';
import type { PlayerConfig } from '../core/config';
import { type DeepPartial, mergeAll } from '../core/merge';
import type { HardwareSwitches } from '../drm/findKeySystems';

export interface DashHandlerOptions extends HardwareSwitches {
  /** Settings of dash.js. They take precedence over the defaults of the player. */
  dashConfig: DeepPartial<MediaPlayerSettingClass>;
}

const DEFAULT_CONFIG: DashHandlerOptions = {
  dashConfig: {
    // Turn off the log of dash.js, because the player logs the errors itself.
    debug: { logLevel: 0 },
    streaming: {
      // Don't let dash.js read the time again after a missing segment. If the time is in the manifest, it is
      // old by then, and the video would jump back.
      utcSynchronization: { enableBackgroundSyncAfterSegmentDownloadError: false },
      // Ignore the key statuses that dash.js reads, because on some devices it assigns them to the
      // wrong keys. The player passes the correct statuses to dash.js.
      protection: { ignoreKeyStatuses: true },
      // Discard the buffered video when another video track is selected. The player selects one if the
      // keys of the current track are missing, and then the buffered segments can't be decrypted.
      trackSwitchMode: { video: 'alwaysReplace' },
      // Retry once, so that a licence server that never answers is reported after 17 seconds.
      retryAttempts: { license: 1 },
      // Load no captions before the viewer turns them on.
      text: { defaultEnabled: false },
      // Don't let dash.js store the viewer's preferred tracks, because the client does so itself.
      lastMediaSettingsCachingInfo: { enabled: false },
      // Don't let dash.js carry over the language of the previous period: after an advertisement in
      // another language, the film would continue in that language.
      saveLastMediaSettingsForCurrentStreamingSession: false,
      // Disable the BOLA rule, which fails if segment requests are cancelled before the first frame.
      // The throughput rule then chooses the quality.
      abr: { rules: { bolaRule: { active: false } } },
    },
  },
  enableHardwareDrm: false,
};

export function createConfig(
  options: DeepPartial<DashHandlerOptions> = {},
  { capLevelToPlayerSize }: PlayerConfig,
): DashHandlerOptions {
  const abr = {
    limitBitrateByPortal: capLevelToPlayerSize,
    usePixelRatioInLimitBitrateByPortal: capLevelToPlayerSize,
  };
  return mergeAll(DEFAULT_CONFIG, { dashConfig: { streaming: { abr } } }, options);
}
