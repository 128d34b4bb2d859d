/*
 * Supplies the licence server address, headers and custom data for a DASH stream. The first read
 * of the headers or custom data asks the player for its handler and picks the matching helper,
 * which then answers all later reads. The helpers for dash.js and Shaka Player look up key ids in
 * the engine, while the one for Tizen and Chromecast sends none.
 */
import { isChromecastHandler } from '../core/cast/ChromecastHandler';
import type { KeySystem } from '../core/constants';
import type { HandlerBase } from '../core/handlers/HandlerBase';
import type { Player } from '../core/Player';
import type { KeySystemOptions } from '../core/types';
import { isDashHandler } from '../dash/identity';
import { isShakaHandler } from '../shaka/identity';
import { isTizenHandler } from '../tizen/identity';
import { DashHandlerDrm, type DashTracks } from './DashHandlerDrm';
import type { HandlerDrmBase } from './HandlerDrmBase';
import { type ShakaDrmInfo, ShakaHandlerDrm } from './ShakaHandlerDrm';
import { TizenHandlerDrm } from './TizenHandlerDrm';

/**
 * The DRM options of a DASH stream. The headers depend on the handler that plays the stream, because
 * not every handler knows the key ids.
 */
export class DashDrmBase implements KeySystemOptions {
  /**
   * Stays undefined for an unknown kind of handler, so the next read tries again. Until then, the
   * headers and custom data are empty.
   */
  private handlerDrm?: HandlerDrmBase;

  constructor(
    private readonly player: Player,
    private readonly authorisationToken: string,
    readonly licenseServerUrl: string,
    private readonly keySystem: KeySystem,
  ) {}

  get customData() {
    return this.ensureHandlerDrmCreated()?.getCustomData() ?? '';
  }

  /**
   * An arrow function, so that it keeps its `this` when it is passed on as a plain function.
   */
  headers = () => this.ensureHandlerDrmCreated()?.getHeaders() ?? {};

  private ensureHandlerDrmCreated() {
    this.handlerDrm ??= this.createHandlerDrm(this.player.getHandler());
    return this.handlerDrm;
  }

  private createHandlerDrm(handler: HandlerBase): HandlerDrmBase | undefined {
    const { authorisationToken, keySystem } = this;
    if (isDashHandler(handler)) {
      // Passes a function instead of the engine, so that each request for headers sees the current
      // engine, which may not exist yet when the helper is created.
      const getEngine = () => handler.getEngine() as DashTracks | undefined;
      return new DashHandlerDrm(getEngine, authorisationToken, keySystem);
    }
    if (isShakaHandler(handler)) {
      const getEngine = () => handler.getEngine() as ShakaDrmInfo | undefined;
      return new ShakaHandlerDrm(getEngine, authorisationToken, keySystem);
    }
    if (isTizenHandler(handler) || isChromecastHandler(handler)) {
      return new TizenHandlerDrm(authorisationToken, keySystem);
    }
    return undefined;
  }
}
