import type { MediaPlayerSettingClass } from 'dashjs';
import type { PlayerConfig } from '../core/config';
import { type DeepPartial, mergeAll } from '../core/merge';
import type { HardwareSwitches } from '../drm/findKeySystems';

export interface DashHandlerOptions extends HardwareSwitches {
  /** Any settings of the engine. */
  dashConfig: DeepPartial<MediaPlayerSettingClass>;
}

const DEFAULT_CONFIG: DashHandlerOptions = {
  dashConfig: {
    // What goes wrong stands in the player's own log.
    debug: { logLevel: 0 },
    streaming: {
      // It knows some sets' key ids by the wrong name, so the player tells it which keys are missing.
      protection: { ignoreKeyStatuses: true },
      // What is buffered of the previous video track may lack its key.
      trackSwitchMode: { video: 'alwaysReplace' },
      // A licence server that never answers is asked for 17 seconds.
      retryAttempts: { license: 1 },
      // Captions are loaded once the viewer asks for them.
      text: { defaultEnabled: false },
      // The client remembers by itself what the viewer likes.
      lastMediaSettingsCachingInfo: { enabled: false },
      // Behind an advertisement in another language, it would go on in that.
      saveLastMediaSettingsForCurrentStreamingSession: false,
      // It fails where pieces of a video are given up before one is seen. Another rule does its work.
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
