import type { KeySystem } from '../core/constants';

/**
 * Provides the headers of licence requests. There are subclasses for the handlers of DASH streams,
 * because not every handler knows the key ids.
 */
export class HandlerDrmBase {
  constructor(
    private readonly authorisationToken: string,
    private readonly keySystem: KeySystem,
  ) {}

  getAuthorizationToken() {
    return this.authorisationToken;
  }
  getCustomData() {
    return '';
  }
  getHeaders(): Record<string, string> {
    return {};
  }
  getKeySystem() {
    return this.keySystem;
  }
}
