import { firstValueFrom, takeUntil } from 'rxjs';
import { CanPlaySource, ErrorTypes } from '../../constants';
import type { Player } from '../../Player';
import type { LoadRequest } from '../../types';
import type { HandlerBase } from '../HandlerBase';
import { HtmlVideoHandlerBase } from '../HtmlVideoHandlerBase';

const NATIVE_HANDLER_ID = 'native';

export const isNativeHandler = (handler: HandlerBase) => handler.getId() === NATIVE_HANDLER_ID;

/** Leaves everything to the browser: films in one file, and streams that it knows by itself. */
export class NativeHandler extends HtmlVideoHandlerBase<HTMLVideoElement> {
  static canPlayType(contentType: string): CanPlaySource {
    const answer = document.createElement('video').canPlayType(contentType);
    // Nobody else is left for what nobody knows.
    const isUnknown = contentType === 'application/octet-stream';
    return answer || isUnknown ? CanPlaySource.PROBABLY : CanPlaySource.NO;
  }

  constructor(player: Player) {
    super('Native', NATIVE_HANDLER_ID, player);
    this.configureEvents();
    this.init();
    this.when('error').subscribe(() => this.handleError());
  }

  override getEngine() {
    return this.getElement();
  }

  override async load(request: LoadRequest) {
    await super.load(request);
    const { url } = await this.resolveSource(request.source);
    const element = this.getElement();
    if (!element) return;
    const known = firstValueFrom(this.when('loadedmetadata').pipe(takeUntil(this.onReset)), {
      defaultValue: undefined,
    });
    element.src = url;
    this.handleAutoplay(request.autoplay);
    await known;
    const start = this.getStartPositionFromMediaInfo();
    if (start) await this.seekTo(start);
    this.readySource.next({ isReady: true });
  }

  private handleError() {
    const message = this.getElement()?.error?.message || 'The browser cannot play the source.';
    this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message });
  }
}
