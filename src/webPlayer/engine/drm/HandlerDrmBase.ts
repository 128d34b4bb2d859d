import type { KeySystem } from '../core/constants';

/**
 * The parts of a licence request that depend on the handler. This base class is for handlers without
 * any.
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
