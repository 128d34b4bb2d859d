import { fromEvent, takeUntil } from 'rxjs';
import { CanPlaySource, ErrorTypes } from '../../constants';
import type { Player } from '../../Player';
import { errorToString } from '../../tools';
import type { FairPlayOptions, LoadRequest } from '../../types';
import type { HandlerBase } from '../HandlerBase';
import { HtmlVideoHandlerBase } from '../HtmlVideoHandlerBase';
import { fetchKey, type NeedKeyEvent } from './fairPlay';

const NATIVE_HANDLER_ID = 'native';

export const isNativeHandler = (handler: HandlerBase) => handler.getId() === NATIVE_HANDLER_ID;

/** Browsers that play HLS know when a live stream began. */
interface DatedVideo extends HTMLVideoElement {
  getStartDate?(): Date;
}

/** Leaves everything to the browser: films in one file, and streams that it knows by itself. */
export class NativeHandler extends HtmlVideoHandlerBase<HTMLVideoElement> {
  static canPlayType(contentType: string): CanPlaySource {
    const answer = document.createElement('video').canPlayType(contentType);
    // Nobody else is left for what nobody knows.
    const isUnknown = contentType.endsWith('/octet-stream');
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
    const { url, drm } = await this.resolveSource(request.source);
    const element = this.getElement();
    if (!element) return;
    if (drm?.fairPlay) this.decrypt(element, drm.fairPlay);
    element.preload = 'auto';
    element.src = url;
    this.goToStart();
    await this.whenLoadStarts();
    this.handleAutoplay(request.autoplay);
    await this.whenMetadataIsKnown();
    const start = this.getStartPositionFromMediaInfo();
    if (start instanceof Date) await this.seekTo(start);
    this.readySource.next({ isReady: true });
  }

  /** An element that knows nothing of its source yet will begin there. */
  protected override goToStart() {
    const element = this.getElement();
    const start = this.getStartPositionFromMediaInfo();
    if (element && Number.isFinite(start)) element.currentTime = Number(start);
  }

  private decrypt(element: HTMLVideoElement, fairPlay: FairPlayOptions) {
    const fail = (error: unknown) =>
      this.emitError({ type: ErrorTypes.UNKNOWN, message: errorToString(error) });
    fromEvent<NeedKeyEvent>(element, 'webkitneedkey')
      .pipe(takeUntil(this.onReset))
      .subscribe((event) => void fetchKey(fairPlay, event, fail).catch(fail));
  }

  override getStartDate() {
    const date = (this.getElement() as DatedVideo | undefined)?.getStartDate?.();
    // It is invalid where the stream has no dates.
    return date?.getTime() ? date : undefined;
  }

  private handleError() {
    const message = this.getElement()?.error?.message || 'The browser cannot play the source.';
    this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message });
  }
}
