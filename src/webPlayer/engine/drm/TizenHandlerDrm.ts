import { HandlerDrmBase } from './HandlerDrmBase';
import { licenceHeaders } from './licenceHeaders';

/**
 * Adds no key ids to licence requests, because neither Tizen televisions nor cast receivers provide
 * them.
 */
export class TizenHandlerDrm extends HandlerDrmBase {
  override getHeaders() {
    return licenceHeaders(this.getAuthorizationToken(), this.getKeySystem());
  }
}
