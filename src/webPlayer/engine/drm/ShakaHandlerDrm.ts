import type { KeySystem } from '../core/constants';
import { HandlerDrmBase } from './HandlerDrmBase';
import { licenceHeaders } from './licenceHeaders';

/** The method of Shaka Player that returns the key ids of the current stream. */
export interface ShakaDrmInfo {
  drmInfo: () => { keyIds: Set<string> } | null;
}

export class ShakaHandlerDrm extends HandlerDrmBase {
  constructor(
    private readonly getEngine: () => ShakaDrmInfo | undefined,
    authorisationToken: string,
    keySystem: KeySystem,
  ) {
    super(authorisationToken, keySystem);
  }

  override getHeaders() {
    const keyIds = [...(this.getEngine()?.drmInfo()?.keyIds ?? [])];
    return licenceHeaders(this.getAuthorizationToken(), this.getKeySystem(), keyIds);
  }
}
