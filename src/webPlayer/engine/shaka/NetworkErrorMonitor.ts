import { Subject } from 'rxjs';
import type { Engine, EngineError } from './engine';
import { ShakaEvents } from './ShakaEvents';

/**
 * Number of failed requests with the same error code after which a lasting network failure is reported.
 * A loaded segment resets the count.
 */
const MAX_ERRORS = 5;

/**
 * Error codes of Shaka Player for failed requests: the server returned an error (1001), couldn't be
 * reached (1002), or didn't respond in time (1003).
 */
const BAD_HTTP_STATUS = 1001;
const HTTP_ERROR = 1002;
const TIMEOUT = 1003;
/** Error code for segments that `rejectNonMedia` has rejected. */
const RESPONSE_FILTER_ERROR = 1007;
const networkErrorCodes = [BAD_HTTP_STATUS, HTTP_ERROR, TIMEOUT, RESPONSE_FILTER_ERROR];

/** Whether an error is a failed request, which may succeed when it is repeated. */
export const isNetworkError = (error?: EngineError) =>
  error !== undefined && networkErrorCodes.includes(error.code);

/**
 * Detects lasting network failures. A single failed request isn't reported, because Shaka Player
 * repeats it.
 */
export class NetworkErrorMonitor {
  readonly onSustainedNetworkError = new Subject<void>();
  private readonly counts = new Map<number, number>();

  constructor(private readonly engine: Engine) {
    engine.addEventListener(ShakaEvents.ERROR, this.handleError);
    engine.addEventListener(ShakaEvents.SEGMENT_APPENDED, this.handleSuccess);
  }

  handleError = (event: Event) => {
    const { detail } = event as CustomEvent<EngineError | undefined>;
    if (!detail || !isNetworkError(detail)) return;
    const count = (this.counts.get(detail.code) ?? 0) + 1;
    this.counts.set(detail.code, count);
    if (count < MAX_ERRORS) return;
    this.counts.clear();
    this.onSustainedNetworkError.next();
  };

  handleSuccess = () => this.counts.clear();

  destroy() {
    this.engine.removeEventListener(ShakaEvents.ERROR, this.handleError);
    this.engine.removeEventListener(ShakaEvents.SEGMENT_APPENDED, this.handleSuccess);
    this.onSustainedNetworkError.complete();
  }
}
