import type { PlayerConfig } from '../core/config';
import { KEY_SYSTEM_PLAYREADY_RECOMMENDATION, KeySystems } from '../core/constants';
import type { DeepPartial } from '../core/merge';
import type { CreateLogger, Logger } from '../core/services/Log';
import { headersOf } from '../core/tools';
import type { DrmOptions, KeySystemOptions } from '../core/types';
import { type FoundKeySystem, findKeySystems, type KeySystemRequest } from '../drm/findKeySystems';
import type { Engine, EngineRequest, EngineSettings } from './engine';
import { createInitDataTransform } from './initDataTransform';

const { PLAYREADY, WIDEVINE } = KeySystems;

/** As the engine numbers what it asks for. */
const LICENSE_REQUEST = 2;

interface Context {
  config: PlayerConfig['drm'];
  createLogger: CreateLogger;
  engine: Engine;
  /** All else that the engine shall know. */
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

/** Tells the engine where the keys of a protected stream are. */
export class ShakaDrm {
  private readonly logger: Logger;
  private drm: DrmOptions = {};

  constructor(private readonly context: Context) {
    this.logger = context.createLogger('ShakaDrm');
  }

  /** Says whether there is a key system for the stream; if not, the engine stays as it is. */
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
    const { customData } = options;
    request.headers = {
      // Some that a key system itself asks for.
      ...request.headers,
      ...headersOf(options),
      ...(customData && { CustomData: customData }),
    };
  };
}
