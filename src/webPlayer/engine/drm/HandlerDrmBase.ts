import type { KeySystem } from '../core/constants';

/**
 * Base class for the headers of licence requests for DASH streams. There is a subclass for each kind of
 * player, because only some players know the key ids, which the headers then contain.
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
