import type { PlayerConfig } from '../core/config';
import { KEY_SYSTEM_PLAYREADY_RECOMMENDATION, KeySystems } from '../core/constants';
import type { DeepPartial } from '../core/merge';
import type { CreateLogger, Logger } from '../core/services/Log';
import { getLicenceHeaders } from '../core/tools';
import type { DrmOptions, KeySystemOptions } from '../core/types';
import { type FoundKeySystem, findKeySystems, type KeySystemRequest } from '../drm/findKeySystems';
import type { Engine, EngineRequest, EngineSettings } from './engine';
import { createInitDataTransform } from './initDataTransform';

const { PLAYREADY, WIDEVINE } = KeySystems;

/** The type that Shaka Player gives to licence requests. */
const LICENSE_REQUEST = 2;

interface Context {
  config: PlayerConfig['drm'];
  createLogger: CreateLogger;
  engine: Engine;
  /** All settings of Shaka Player apart from those that this class adds for DRM. */
  shakaConfig: DeepPartial<EngineSettings>;
}

const getAdvancedConfig = (
  { distinctiveIdentifierRequired = false, persistentStateRequired = false } = {},
  robustness = '',
) => ({
  distinctiveIdentifierRequired,
  persistentStateRequired,
  videoRobustness: robustness ? [robustness] : [],
});

/**
 * Configures Shaka Player for protected streams: the key systems, their licence servers and the request
 * headers.
 */
export class ShakaDrm {
  private readonly logger: Logger;
  private drm: DrmOptions = {};

  constructor(private readonly context: Context) {
    this.logger = context.createLogger('ShakaDrm');
  }

  /**
   * Configures the key systems that both the device and the stream support. If there are none, returns
   * false and leaves the settings unchanged.
   */
  async init(wanted: KeySystemRequest): Promise<boolean> {
    const { config, createLogger, engine, shakaConfig } = this.context;
    this.drm = wanted.drm ?? {};
    const found = await findKeySystems(wanted);

    const network = engine.getNetworkingEngine();
    network?.unregisterRequestFilter(this.handleLicenseRequest);
    if (found.length === 0) return false;

    const byName = <Value>(read: (one: FoundKeySystem) => Value): Record<string, Value> =>
      Object.fromEntries(found.flatMap((one) => one.names.map((name) => [name, read(one)])));
    const servers = byName(({ options }) => options.licenseServerUrl);
    engine.resetConfiguration();
    engine.configure(shakaConfig);
    engine.configure({
      drm: {
        advanced: byName((one) => getAdvancedConfig(config[one.kind], one.videoRobustness)),
        initDataTransform: createInitDataTransform({ createLogger }),
        keySystemsMapping: servers[KEY_SYSTEM_PLAYREADY_RECOMMENDATION]
          ? { [PLAYREADY]: KEY_SYSTEM_PLAYREADY_RECOMMENDATION }
          : {},
        preferredKeySystems: Object.keys(servers).filter((name) => servers[name]),
        servers,
      },
    });
    network?.registerRequestFilter(this.handleLicenseRequest);
    return true;
  }

  /** Returns the options of the key system that Shaka Player has chosen. */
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
    const { customData } = options;
    request.headers = {
      // Keep the headers that the key system itself requires.
      ...request.headers,
      ...getLicenceHeaders(options),
      ...(customData && { CustomData: customData }),
    };
  };
}
