import { HandlerDrmBase } from './HandlerDrmBase';
import { licenceHeaders } from './licenceHeaders';

/** The set's own player tells no key ids, and neither does a receiver. */
export class TizenHandlerDrm extends HandlerDrmBase {
  override getHeaders() {
    return licenceHeaders(this.getAuthorizationToken(), this.getKeySystem());
  }
}
