import type { ProtectionData } from 'dashjs';
import type { PlayerConfig } from '../core/config';
import type { KeySystem } from '../core/constants';
import { type FoundKeySystem, findKeySystems, type KeySystemRequest } from '../drm/findKeySystems';
import type { DashEngine } from './DashEngine';

/**
 * Configures the key systems of dash.js: which ones it may use, in which order, and their licence
 * servers.
 */
export class WidevinePlayReady {
  constructor(
    private readonly dash: DashEngine,
    private readonly config: PlayerConfig['drm'],
  ) {}

  async init(wanted: KeySystemRequest) {
    const found = await findKeySystems(wanted);
    const entries = found.map((one, place) => [one.keySystem, this.initKeySystem(one, place + 1)]);
    this.dash.setProtectionData(Object.fromEntries(entries));
  }

  private initKeySystem(
    { isHardware, keySystem, kind, names, options, videoRobustness }: FoundKeySystem,
    priority: number,
  ): ProtectionData {
    const { customData, headers, licenseServerUrl } = options;
    const needs = this.config[kind] ?? {};
    if (typeof headers === 'function') this.setHeaders(keySystem, headers);
    return {
      priority,
      videoRobustness,
      ...(isHardware && { systemStringPriority: names }),
      serverURL: licenseServerUrl,
      withCredentials: false,
      ...(needs.distinctiveIdentifierRequired && { distinctiveIdentifier: 'required' }),
      ...(needs.persistentStateRequired && { persistentState: 'required' }),
      ...(typeof headers === 'object' && { httpRequestHeaders: headers }),
      ...(customData && { cdmData: customData }),
    };
  }

  /**
   * Calls `headers` for each licence request, and adds the result to the headers that the key system
   * requires.
   */
  private setHeaders(keySystem: KeySystem, headers: () => Record<string, string>) {
    const known = this.dash.getKeySystems().find(({ systemString }) => systemString === keySystem);
    if (!known) throw new Error('KeySystem cannot be found');
    const getOwnHeaders = known.getRequestHeadersFromMessage;
    known.getRequestHeadersFromMessage = (message) => ({ ...getOwnHeaders(message), ...headers() });
  }
}
