import { showFailure } from '../../../alerts/showFailure';
import {
  DAY_TIME,
  getFuture,
  getNearestHalfHour,
  getPast,
  type TimeWindow,
} from '../../../cardkit/guideTime';
import { ContentActions } from '../../../lib/store/content/actions';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { getState, getStore } from '../../../lib/store/core/holder';
import { isCurrentTimeBetween } from '../../../localisation/dates';
import { createListeners } from '../../../platform/listeners';
import { TIME_RANGE_TO_PAGINATE } from './layout';
import { getPresentTimeRange } from './timeModel';

const CHANNELS_PER_PAGE = 6;

/** Returns a window together with the next one, so that a guide that follows the clock needs fewer requests. */
const withNext = ({ fromTs, toTs }: TimeWindow): TimeWindow => ({
  fromTs,
  toTs: toTs + TIME_RANGE_TO_PAGINATE,
});

const covers = (one: TimeWindow, other: TimeWindow) =>
  one.fromTs <= other.fromTs && other.toTs <= one.toTs;

/** The two hours that a guide shows, the same for all of its channels. */
export class EPGWindow {
  current = getPresentTimeRange();
  private readonly changes = createListeners<void>();
  readonly onChange = this.changes.add;

  private readonly section: string;
  private readonly bucketId: string;
  private previous?: TimeWindow;
  /** Whether the viewer has moved the window to hours that were over already. */
  private isPast = false;
  /** Whether the viewer has moved the window to hours that hadn't begun yet. */
  private isAhead = false;
  /** Periods whose programmes were requested for all channels. */
  private requested: TimeWindow[] = [];
  private channelsCount?: number;
  /** Number of the first channel of the page that the viewer has requested. */
  private awaitedChannel?: number;
  /** Time that Up and Down keep to from row to row: the present, or a time in epoch milliseconds. */
  private columnTime?: 'present' | number = 'present';

  constructor(section: string, bucketId: string) {
    this.section = section;
    this.bucketId = bucketId;
  }

  private get bucket() {
    return ContentSelectors.getBucketById(getState(), this.bucketId);
  }

  /** Whether a request for programmes or channels is pending. */
  get isFetching(): boolean {
    return Boolean(this.bucket?.isFetchingNext);
  }

  private fetch(window: TimeWindow) {
    const { bucketId } = this;
    const { fromTs: from, toTs: to } = window;
    this.requested.push(window);
    getStore()?.dispatch(ContentActions.fetchEPGNextProgrammesRequest({ bucketId, from, to }));
  }

  /** Requests the visible programmes again that failed to load. */
  readonly retry = () => {
    const { fromTs, toTs } = this.current;
    for (const { part, isFetching } of this.bucket?.missing ?? []) {
      const isVisible = part.from < toTs && part.to > fromTs;
      if (isVisible && !isFetching) getStore()?.dispatch(ContentActions.fetchEPGPartRequest(part));
    }
  };

  /** Whether the programmes of a window were requested and are still in the store, which drops them after a day. */
  private isRequested(window: TimeWindow): boolean {
    const reach = Date.now() - DAY_TIME;
    this.requested = this.requested.filter(({ toTs }) => toTs > reach);
    return window.fromTs >= reach && this.requested.some((period) => covers(period, window));
  }

  /**
   * Returns the four hours to request when the guide moves to a window. They include the window unless it was
   * requested before.
   */
  private periodFor(next: TimeWindow): TimeWindow {
    const { current, previous } = this;
    const withPrevious = { fromTs: next.fromTs - TIME_RANGE_TO_PAGINATE, toTs: next.toTs };
    if (!previous) return withPrevious;
    const ahead =
      previous.toTs < current.toTs
        ? { fromTs: previous.toTs, toTs: current.toTs + TIME_RANGE_TO_PAGINATE }
        : { fromTs: current.fromTs - TIME_RANGE_TO_PAGINATE, toTs: previous.fromTs };
    return covers(ahead, next) || this.isRequested(next) ? ahead : withPrevious;
  }

  private show(next: TimeWindow) {
    this.fetch(this.periodFor(next));
    this.previous = this.current;
    this.current = next;
    this.isPast = next.toTs <= Date.now();
    this.isAhead = next.fromTs > Date.now();
    this.columnTime = this.isPast || this.isAhead ? undefined : 'present';
    this.retry();
    this.changes.notify();
  }

  /**
   * Moves the window to the present, unless the viewer has moved it to past or future hours. The clock may
   * also have been put back.
   */
  readonly follow = () => {
    const present = getPresentTimeRange();
    this.isAhead &&= this.current.fromTs > present.fromTs;
    if (this.isPast || this.isAhead || this.current.fromTs === present.fromTs) return;
    this.previous = undefined;
    this.current = present;
    if (!this.isRequested(present)) this.fetch(withNext(present));
    this.changes.notify();
  };

  /**
   * Returns the programme of a row that Up and Down lead to. Undefined in past or future hours until a programme has
   * had the focus there.
   */
  findInColumn(programmes: EpgProgramme[]): EpgProgramme | undefined {
    const { columnTime, current } = this;
    if (columnTime === undefined) return undefined;
    // The window may have moved away from the time, which it does only to the present.
    const isVisible =
      columnTime !== 'present' && current.fromTs <= columnTime && columnTime < current.toTs;
    const time = isVisible ? columnTime : Date.now();
    return programmes.findLast(({ startDate }) => startDate <= time) ?? programmes[0];
  }

  /**
   * Called when a programme of a row gets the focus. Unless Up or Down led there, they keep to its time from now
   * on: to the present while it is on air, or else to its visible beginning.
   */
  followFocus(programme: EpgProgramme, programmes: EpgProgramme[]) {
    if (programme === this.findInColumn(programmes)) return;
    const { fromTs, toTs } = this.current;
    const start = Math.max(programme.startDate, fromTs);
    const isPresent = isCurrentTimeBetween(start, Math.min(programme.endDate, toTs));
    this.columnTime = isPresent ? 'present' : start;
  }

  readonly getAndUpdateTimeRange = () => this.show(getPresentTimeRange());

  readonly moveForward = () => this.show(getFuture(this.current, TIME_RANGE_TO_PAGINATE));

  readonly moveBack = () => {
    const now = Date.now();
    const past = getPast(this.current, TIME_RANGE_TO_PAGINATE);
    // Time has passed since the viewer moved the guide ahead: a whole step would skip the present.
    const isNextToPresent = this.current.fromTs > now && past.fromTs < getNearestHalfHour(now);
    if (isNextToPresent) this.getAndUpdateTimeRange();
    else this.show(past);
  };

  /** Requests the channels that follow the last one, which has this number. */
  handleEPGVerticalPagination(epgChannelNumber: number) {
    const { section, bucketId, bucket } = this;
    this.awaitedChannel = epgChannelNumber + 1;
    if (ContentSelectors.getSection(getState(), section).isFetchingNext) return;
    const sectionProps = {
      resultPerPage: CHANNELS_PER_PAGE,
      lastSeen: bucket?.paging?.lastSeen,
    };
    const callback = (isDone: boolean) => {
      // The button is hidden during the request, so a failure would look as if nothing had been pressed.
      if (!isDone && this.awaitedChannel !== undefined) showFailure();
    };
    getStore()?.dispatch(
      ContentActions.fetchContentNextPageRequest({ section, bucketId, sectionProps, callback }),
    );
  }

  /** Whether a channel is the first one of the page that the viewer has requested. It takes the focus. */
  isAwaited = (epgChannelNumber: number) => epgChannelNumber === this.awaitedChannel;

  /** Called when the focus leaves a row: channels that arrive later must not take it. */
  stopWaiting() {
    this.awaitedChannel = undefined;
  }

  /**
   * Called when channels were loaded. They bring the programmes that are on air at that time. Requests the others
   * that are visible.
   */
  handleChannels(channelsCount: number) {
    if (channelsCount === this.channelsCount) return;
    const isFirstPage = this.channelsCount === undefined;
    this.channelsCount = channelsCount;
    const { current, bucket } = this;
    const present = getPresentTimeRange();
    this.requested = [present];
    // The page may have been loaded long before its guide becomes visible, and rows with the current and the next
    // programme replace the others of their channels.
    const isKnown = isFirstPage
      ? ContentSelectors.getContentArrayByIds(getState(), bucket?.contentList).every(
          ({ programmes = [] }) =>
            (programmes[0]?.startDate ?? Infinity) <= current.fromTs &&
            (programmes.at(-1)?.endDate ?? 0) >= current.toTs,
        )
      : current.fromTs === present.fromTs;
    if (!isKnown) this.fetch(current);
  }
}
