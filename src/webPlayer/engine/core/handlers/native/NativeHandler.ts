import { EMPTY, fromEvent, merge, switchMap, takeUntil, timer } from 'rxjs';
import { CanPlaySource, ErrorTypes, ReadyStates } from '../../constants';
import type { Player } from '../../Player';
import { errorToString } from '../../tools';
import type { FairPlayOptions, LoadRequest } from '../../types';
import type { HandlerBase } from '../HandlerBase';
import { HtmlVideoHandlerBase } from '../HtmlVideoHandlerBase';
import { fetchKey, type NeedKeyEvent } from './fairPlay';

const NATIVE_HANDLER_ID = 'native';

/**
 * Time without data from the server after which an error is reported. Applies only until the video's
 * metadata has loaded.
 */
const RESPONSE_TIMEOUT_MS = 10_000;

export const isNativeHandler = (handler: HandlerBase) => handler.getId() === NATIVE_HANDLER_ID;

/**
 * Video element of a browser that plays HLS itself. `getStartDate` returns when second 0 of a live
 * stream was broadcast.
 */
interface DatedVideo extends HTMLVideoElement {
  getStartDate?(): Date;
}

/** Plays films in a single file, and streams that the browser supports itself. */
export class NativeHandler extends HtmlVideoHandlerBase<HTMLVideoElement> {
  static canPlayType(contentType: string): CanPlaySource {
    const answer = document.createElement('video').canPlayType(contentType);
    // Accept sources of unknown type: no other handler is left, and the browser may still recognise the
    // format.
    const isUnknown = contentType.endsWith('/octet-stream');
    return answer || isUnknown ? CanPlaySource.PROBABLY : CanPlaySource.NO;
  }

  constructor(player: Player) {
    super('Native', NATIVE_HANDLER_ID, player);
    this.configureEvents();
    this.init();
    this.when('error').subscribe(() => this.handleError());
    this.whenServerSilent().subscribe(() => this.fail('The server does not answer.'));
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

  /**
   * Sets a start position in seconds, which the video element applies when the source has loaded.
   * `load` handles start dates.
   */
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
    // Return undefined for an invalid date, which means that the stream has no dates.
    return date?.getTime() ? date : undefined;
  }

  /**
   * Emits when the server has sent no data for `RESPONSE_TIMEOUT_MS` and the video's metadata is still
   * missing. The browser itself would wait forever.
   */
  private whenServerSilent() {
    const ends = merge(this.when('loadedmetadata', 'error', 'suspend'), this.onReset);
    const timeout = timer(RESPONSE_TIMEOUT_MS).pipe(takeUntil(ends));
    return this.when('loadstart', 'progress', 'play').pipe(
      switchMap(() => (this.getReadyState() === ReadyStates.HAVE_NOTHING ? timeout : EMPTY)),
    );
  }

  private handleError() {
    this.fail(this.getElement()?.error?.message || 'The browser cannot play the source.');
  }

  private fail(message: string) {
    this.emitError({ type: ErrorTypes.TOTAL_FAILURE, message });
  }
}
