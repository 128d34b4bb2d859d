import { HandlerDrmBase } from './HandlerDrmBase';
import { licenceHeaders } from './licenceHeaders';

/** The set's own player tells no key ids. */
export class TizenHandlerDrm extends HandlerDrmBase {
  override getHeaders() {
    return licenceHeaders(this.getAuthorizationToken(), this.getKeySystem());
  }
}
