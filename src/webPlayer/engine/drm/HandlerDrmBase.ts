import type { KeySystem } from '../core/constants';

/** What goes with a licence request, as far as it depends on the handler that plays. */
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
