import type { ProtectionData, ProtectionDataSet } from 'dashjs';
import type { PlayerConfig } from '../core/config';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION,
  type KeySystem,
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
import type { DrmOptions, KeySystemOptions } from '../core/types';
import type { DashHandlerOptions } from './config';
import type { DashEngine } from './dashEngine';

interface Request extends Omit<DashHandlerOptions, 'dashConfig'> {
  drm?: DrmOptions;
  /** The one that failed last, if any: it is left out. */
  selectedKeySystem?: string;
}

const { PLAYREADY, WIDEVINE } = KeySystems;
const { HW_SECURE_ALL, HW_SECURE_DECODE } = WidevineRobustnessLevels;
const hardwareLevels: string[] = [HW_SECURE_ALL, HW_SECURE_DECODE];

/** The lower number is tried first. */
const priorities = { WIDEVINE: 1, PLAYREADY: 2, WIDEVINE_IN_SOFTWARE: 3 };

/** Tells the engine which key systems it may use, in which order, and where they get their licences. */
export class WidevinePlayReady {
  constructor(
    private readonly dash: DashEngine,
    private readonly config: PlayerConfig['drm'],
  ) {}

  async init({ drm = {}, selectedKeySystem, ...options }: Request) {
    const { enableHardwareDrm, enablePlayReadyHardwareDrm, enableWidevineHardwareDrm } = options;
    const { playReady, widevine } = drm;
    const data: ProtectionDataSet = {};

    if (widevine && selectedKeySystem !== WIDEVINE && (await isKeySystemSupported(WIDEVINE))) {
      const entry = this.initKeySystem(WIDEVINE, widevine, this.config.widevine);
      // Android's browser finds the strongest level by itself.
      const isInHardware = enableWidevineHardwareDrm ?? enableHardwareDrm;
      if (isInHardware && !navigator.userAgent.includes('Android')) {
        entry.videoRobustness = (await getMaximumWidevineRobustness()).videoRobustness;
      }
      data[WIDEVINE] = { ...entry, priority: priorities.WIDEVINE };
    }

    const isPlayReadyLeft = !isKeySystemPlayReady(selectedKeySystem);
    if (playReady && isPlayReadyLeft && (await isKeySystemSupported(PLAYREADY))) {
      const entry = this.initKeySystem(PLAYREADY, playReady, this.config.playReady);
      const isInHardware = enablePlayReadyHardwareDrm ?? enableHardwareDrm;
      if (isInHardware && (await isPlayReadyHardwareDrmSupported())) {
        entry.systemStringPriority = [KEY_SYSTEM_PLAYREADY_RECOMMENDATION, PLAYREADY];
        entry.videoRobustness = PlayReadyRobustnessLevels.SL3000;
        const other = data[WIDEVINE];
        if (other && !hardwareLevels.includes(other.videoRobustness ?? '')) {
          other.priority = priorities.WIDEVINE_IN_SOFTWARE;
        }
      }
      data[PLAYREADY] = { ...entry, priority: priorities.PLAYREADY };
    }

    this.dash.setProtectionData(data);
  }

  private initKeySystem(
    keySystem: KeySystem,
    { customData, headers, licenseServerUrl }: KeySystemOptions,
    needs: PlayerConfig['drm']['widevine'] = {},
  ): ProtectionData {
    if (typeof headers === 'function') this.setHeaders(keySystem, headers);
    return {
      serverURL: licenseServerUrl,
      withCredentials: false,
      ...(needs.distinctiveIdentifierRequired && { distinctiveIdentifier: 'required' }),
      ...(needs.persistentStateRequired && { persistentState: 'required' }),
      ...(typeof headers === 'object' && { httpRequestHeaders: headers }),
      ...(customData && { cdmData: customData }),
    };
  }

  /** PlayReady reads headers from what the set asks, which must not be lost. */
  private setHeaders(keySystem: KeySystem, headers: () => Record<string, string>) {
    const known = this.dash.getKeySystems().find(({ systemString }) => systemString === keySystem);
    if (!known) throw new Error('KeySystem cannot be found');
    const getOwnHeaders = known.getRequestHeadersFromMessage;
    known.getRequestHeadersFromMessage = (message) => ({ ...getOwnHeaders(message), ...headers() });
  }
}
