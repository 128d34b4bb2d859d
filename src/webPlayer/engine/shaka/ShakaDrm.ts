import type { PlayerConfig } from '../core/config';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION,
  KeySystems,
  WidevineRobustnessLevels,
} from '../core/constants';
import {
  getMaximumWidevineRobustness,
  isKeySystemPlayReady,
  isKeySystemSupported,
  isPlayReadyHardwareDrmSupported,
  PlayReadyRobustnessLevels,
} from '../core/keySystems';
import type { DeepPartial } from '../core/merge';
import type { CreateLogger, Logger } from '../core/services/Log';
import type { DrmOptions, KeySystemOptions } from '../core/types';
import { isAndroid } from './devices';
import type { Engine, EngineRequest, EngineSettings } from './engine';
import { createInitDataTransform } from './initDataTransform';
import type { ShakaHandlerOptions } from './options';

const { PLAYREADY, WIDEVINE } = KeySystems;

/** As the engine numbers what it asks for. */
const LICENSE_REQUEST = 2;

const hardwareLevels: string[] = [
  WidevineRobustnessLevels.HW_SECURE_DECODE,
  WidevineRobustnessLevels.HW_SECURE_ALL,
];

interface Context {
  config: PlayerConfig['drm'];
  createLogger: CreateLogger;
  engine: Engine;
  /** All else that the engine shall know. */
  shakaConfig: DeepPartial<EngineSettings>;
}

interface Wanted extends Omit<ShakaHandlerOptions, 'shakaConfig'> {
  drm?: DrmOptions;
  /** One that failed, and is left out now. */
  selectedKeySystem?: string;
}

/** A key system that the set and the stream have in common. */
interface Found {
  /** PlayReady has a second name, under which it decrypts in hardware. */
  names: string[];
  licenseServerUrl: string;
  advanced: object;
  isHardware: boolean;
}

const getAdvancedConfig = (
  { distinctiveIdentifierRequired = false, persistentStateRequired = false } = {},
  robustness = '',
) => ({
  distinctiveIdentifierRequired,
  persistentStateRequired,
  videoRobustness: robustness ? [robustness] : [],
});

/** What decrypts in hardware comes first. */
function getPreferredKeySystems(
  keySystems: string[],
  hasHardwarePlayReady: boolean,
  hasHardwareWidevine: boolean,
): string[] {
  const playReady = [KEY_SYSTEM_PLAYREADY_RECOMMENDATION, PLAYREADY];
  const order =
    hasHardwarePlayReady && !hasHardwareWidevine
      ? [...playReady, WIDEVINE]
      : [WIDEVINE, ...playReady];
  return order.filter((keySystem) => keySystems.includes(keySystem));
}

/** Tells the engine where the keys of a protected stream are. */
export class ShakaDrm {
  private readonly logger: Logger;
  private drm: DrmOptions = {};

  constructor(private readonly context: Context) {
    this.logger = context.createLogger('ShakaDrm');
  }

  /** Says whether there is a key system for the stream; if not, the engine stays as it is. */
  async init(wanted: Wanted): Promise<boolean> {
    const { createLogger, engine, shakaConfig } = this.context;
    this.drm = wanted.drm ?? {};
    const widevine = await this.findWidevine(wanted);
    const playReady = await this.findPlayReady(wanted);
    const found = [widevine, playReady].filter((one) => one !== undefined);

    const network = engine.getNetworkingEngine();
    network?.unregisterRequestFilter(this.handleLicenseRequest);
    if (found.length === 0) return false;

    const byName = <Value>(read: (one: Found) => Value): Record<string, Value> =>
      Object.fromEntries(found.flatMap((one) => one.names.map((name) => [name, read(one)])));
    const servers = byName(({ licenseServerUrl }) => licenseServerUrl);
    const hasHardwarePlayReady = playReady?.isHardware ?? false;
    engine.resetConfiguration();
    engine.configure(shakaConfig);
    engine.configure({
      drm: {
        advanced: byName(({ advanced }) => advanced),
        initDataTransform: createInitDataTransform({ createLogger }),
        keySystemsMapping: hasHardwarePlayReady
          ? { [PLAYREADY]: KEY_SYSTEM_PLAYREADY_RECOMMENDATION }
          : {},
        preferredKeySystems: getPreferredKeySystems(
          Object.keys(servers).filter((name) => servers[name]),
          hasHardwarePlayReady,
          widevine?.isHardware ?? false,
        ),
        servers,
      },
    });
    network?.registerRequestFilter(this.handleLicenseRequest);
    return true;
  }

  private async findWidevine(wanted: Wanted): Promise<Found | undefined> {
    const { enableHardwareDrm, enableWidevineHardwareDrm = enableHardwareDrm } = wanted;
    const options = wanted.drm?.widevine;
    if (!options || wanted.selectedKeySystem === WIDEVINE) return undefined;
    if (!(await isKeySystemSupported(WIDEVINE))) return undefined;
    const isAsked =
      enableWidevineHardwareDrm && (!isAndroid() || wanted.experimentalSkipWidevineAndroidPatch);
    const { videoRobustness } = isAsked
      ? await getMaximumWidevineRobustness()
      : { videoRobustness: '' };
    return {
      names: [WIDEVINE],
      licenseServerUrl: options.licenseServerUrl,
      advanced: getAdvancedConfig(this.context.config.widevine, videoRobustness),
      isHardware: hardwareLevels.includes(videoRobustness),
    };
  }

  private async findPlayReady(wanted: Wanted): Promise<Found | undefined> {
    const { enableHardwareDrm, enablePlayReadyHardwareDrm = enableHardwareDrm } = wanted;
    const options = wanted.drm?.playReady;
    if (!options || isKeySystemPlayReady(wanted.selectedKeySystem)) return undefined;
    if (!(await isKeySystemSupported(PLAYREADY))) return undefined;
    const isHardware = enablePlayReadyHardwareDrm && (await isPlayReadyHardwareDrmSupported());
    const level = isHardware ? PlayReadyRobustnessLevels.SL3000 : '';
    return {
      names: isHardware ? [KEY_SYSTEM_PLAYREADY_RECOMMENDATION, PLAYREADY] : [PLAYREADY],
      licenseServerUrl: options.licenseServerUrl,
      advanced: getAdvancedConfig(this.context.config.playReady, level),
      isHardware,
    };
  }

  /** Those of the key system that the engine chose. */
  getDrmOptions(): KeySystemOptions | undefined {
    const keySystem = this.context.engine.drmInfo()?.keySystem;
    if (keySystem === WIDEVINE) return this.drm.widevine;
    return keySystem?.startsWith(PLAYREADY) ? this.drm.playReady : undefined;
  }

  handleLicenseRequest = (type: number, request: EngineRequest) => {
    if (type !== LICENSE_REQUEST) return;
    const options = this.getDrmOptions();
    if (!options) {
      this.logger.error('License request is attempted without DRM information!');
      return;
    }
    const { headers, customData } = options;
    request.headers = {
      // Some that a key system itself asks for.
      ...request.headers,
      ...(typeof headers === 'function' ? headers() : headers),
      ...(customData && { CustomData: customData }),
    };
  };
}
