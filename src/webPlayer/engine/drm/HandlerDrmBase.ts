import type { KeySystem } from '../core/constants';

/**
 * Provides the parts of a licence request that depend on the handler. Subclasses override them for
 * their kind of handler.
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
