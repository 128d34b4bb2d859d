import { HandlerDrmBase } from './HandlerDrmBase';
import { licenceHeaders } from './licenceHeaders';

/**
 * Provides the headers of licence requests for Tizen televisions and cast receivers. The headers
 * contain no key ids, because neither device provides them.
 */
export class TizenHandlerDrm extends HandlerDrmBase {
  override getHeaders() {
    return licenceHeaders(this.getAuthorizationToken(), this.getKeySystem());
  }
}
