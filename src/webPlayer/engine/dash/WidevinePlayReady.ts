import type { ProtectionData, ProtectionDataSet } from 'dashjs';
import type { PlayerConfig } from '../core/config';
import { type KeySystem, KeySystems } from '../core/constants';
import type { KeySystemOptions } from '../core/types';
import { findKeySystems, type KeySystemRequest } from '../drm/findKeySystems';
import type { DashEngine } from './dashEngine';

/** The lower number is tried first. */
const priorities = { WIDEVINE: 1, PLAYREADY: 2, WIDEVINE_AFTER_PLAYREADY: 3 };

/** Tells the engine which key systems it may use, in which order, and where they get their licences. */
export class WidevinePlayReady {
  constructor(
    private readonly dash: DashEngine,
    private readonly config: PlayerConfig['drm'],
  ) {}

  async init(wanted: KeySystemRequest) {
    const { widevine, playReady, isPlayReadyFirst } = await findKeySystems(wanted);
    const { PLAYREADY, WIDEVINE } = KeySystems;
    const data: ProtectionDataSet = {};
    if (widevine) {
      data[WIDEVINE] = {
        ...this.initKeySystem(WIDEVINE, widevine.options, this.config.widevine),
        priority: isPlayReadyFirst ? priorities.WIDEVINE_AFTER_PLAYREADY : priorities.WIDEVINE,
        videoRobustness: widevine.videoRobustness,
      };
    }
    if (playReady) {
      data[PLAYREADY] = {
        ...this.initKeySystem(PLAYREADY, playReady.options, this.config.playReady),
        priority: priorities.PLAYREADY,
        videoRobustness: playReady.videoRobustness,
        ...(playReady.isHardware && { systemStringPriority: playReady.names }),
      };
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
