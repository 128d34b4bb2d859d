import { HandlerDrmBase } from './HandlerDrmBase';
import { licenceHeaders } from './licenceHeaders';

/**
 * Headers of licence requests for Tizen televisions and cast receivers. They contain no key ids,
 * because neither device provides them.
 */
export class TizenHandlerDrm extends HandlerDrmBase {
  override getHeaders() {
    return licenceHeaders(this.getAuthorizationToken(), this.getKeySystem());
  }
}
