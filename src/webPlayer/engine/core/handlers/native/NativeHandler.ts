import { EMPTY, fromEvent, merge, switchMap, takeUntil, timer } from 'rxjs';
import { CanPlaySource, ErrorTypes, ReadyStates } from '../../constants';
import type { Player } from '../../Player';
import { errorToString } from '../../tools';
import type { FairPlayOptions, LoadRequest } from '../../types';
import type { HandlerBase } from '../HandlerBase';
import { HtmlVideoHandlerBase } from '../HtmlVideoHandlerBase';
import { fetchKey, type NeedKeyEvent } from './fairPlay';

const NATIVE_HANDLER_ID = 'native';

/** In milliseconds. */
const PATIENCE = 10_000;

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
    this.whenSilent().subscribe(() => this.fail('The server does not answer.'));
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
    this.seekToStart();
    await this.whenMetadataIsKnown();
    const start = this.getStartPositionFromMediaInfo();
    if (start instanceof Date) await this.seekTo(start);
    this.readySource.next({ isReady: true });
  }

  /** An element that knows nothing of its source yet will begin there. */
  protected override seekToStart() {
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

  /** The browser would wait for ever for the first that it hears of a source. */
  private whenSilent() {
    const ends = merge(this.when('loadedmetadata', 'error', 'suspend'), this.onReset);
    const silence = timer(PATIENCE).pipe(takeUntil(ends));
    return this.when('loadstart', 'progress', 'play').pipe(
      switchMap(() => (this.getReadyState() === ReadyStates.HAVE_NOTHING ? silence : EMPTY)),
    );
  }

  private handleError() {
    this.fail(this.getElement()?.error?.message || 'The browser cannot play the source.');
  }

  private fail(message: string) {
    this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message });
  }
}
