import { Subject } from 'rxjs';
import type { Engine, EngineError } from './engine';
import { ShakaEvents } from './ShakaEvents';

/** So many failures of one kind in a row are more than a moment's trouble. */
const LIMIT = 5;

/** The engine's numbers for a server that refuses, is out of reach, or does not answer. */
const BAD_HTTP_STATUS = 1001;
const HTTP_ERROR = 1002;
const TIMEOUT = 1003;
/** What came is no part of a film. */
const RESPONSE_FILTER_ERROR = 1007;
const counted = [BAD_HTTP_STATUS, HTTP_ERROR, TIMEOUT, RESPONSE_FILTER_ERROR];

/** Trouble that may pass by itself. */
export const isCounted = (error?: EngineError) =>
  error !== undefined && counted.includes(error.code);

/** Tells a network that is gone from one that has its moments. */
export class NetworkErrorMonitor {
  readonly onSustainedNetworkError = new Subject<void>();
  private readonly counts = new Map<number, number>();

  constructor(private readonly engine: Engine) {
    engine.addEventListener(ShakaEvents.ERROR, this.handleError);
    engine.addEventListener(ShakaEvents.SEGMENT_APPENDED, this.handleSuccess);
  }

  handleError = (event: Event) => {
    const { detail } = event as CustomEvent<EngineError | undefined>;
    if (!detail || !isCounted(detail)) return;
    const count = (this.counts.get(detail.code) ?? 0) + 1;
    this.counts.set(detail.code, count);
    if (count < LIMIT) return;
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
