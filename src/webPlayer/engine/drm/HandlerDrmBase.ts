import type { KeySystem } from '../core/constants';

/**
 * Provides the headers of licence requests. Each kind of handler has a subclass, because not every
 * handler knows the key ids.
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
