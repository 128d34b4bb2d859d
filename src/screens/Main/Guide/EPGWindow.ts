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

/**
 * Extends a period by the next two hours, so that a guide that follows the clock needs fewer requests.
 */
const includeNextPeriod = ({ fromTs, toTs }: TimeWindow): TimeWindow => ({
  fromTs,
  toTs: toTs + TIME_RANGE_TO_PAGINATE,
});

const contains = (one: TimeWindow, other: TimeWindow) =>
  one.fromTs <= other.fromTs && other.toTs <= one.toTs;

/**
 * The period of two hours that a guide displays for all channels. Also requests the programmes of this
 * period.
 */
export class EPGWindow {
  current = getPresentTimeRange();
  private readonly changes = createListeners<void>();
  readonly onChange = this.changes.add;

  private readonly section: string;
  private readonly bucketId: string;
  private previous?: TimeWindow;
  /** Whether the viewer has moved the guide to hours that were over already. */
  private isPast = false;
  /** Whether the viewer has moved the guide to hours that hadn't begun yet. */
  private isFuture = false;
  /** Periods whose programmes were requested for all channels. */
  private requested: TimeWindow[] = [];
  private channelsCount?: number;
  /** Number of the first channel on the next page of channels, while the viewer is waiting for it. */
  private awaitedChannel?: number;
  /**
   * The time at which the up and down keys find a programme in the next row: the present time, or a
   * time in epoch milliseconds.
   */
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

  /** Retries failed requests for programmes that are visible. */
  readonly retry = () => {
    const { fromTs, toTs } = this.current;
    for (const { part, isFetching } of this.bucket?.missing ?? []) {
      const isVisible = part.from < toTs && part.to > fromTs;
      if (isVisible && !isFetching) getStore()?.dispatch(ContentActions.fetchEPGPartRequest(part));
    }
  };

  /**
   * Whether the programmes of a period were requested and are still in the store, which removes them
   * after a day.
   */
  private isRequested(window: TimeWindow): boolean {
    const oldestTime = Date.now() - DAY_TIME;
    this.requested = this.requested.filter(({ toTs }) => toTs > oldestTime);
    return window.fromTs >= oldestTime && this.requested.some((period) => contains(period, window));
  }

  /**
   * Returns the four hours whose programmes are requested when the guide moves to a new period. They
   * include the new period if it hasn't been requested yet.
   */
  private choosePeriodToRequest(next: TimeWindow): TimeWindow {
    const { current, previous } = this;
    const withPrevious = { fromTs: next.fromTs - TIME_RANGE_TO_PAGINATE, toTs: next.toTs };
    if (!previous) return withPrevious;
    const adjacentPeriod =
      previous.toTs < current.toTs
        ? { fromTs: previous.toTs, toTs: current.toTs + TIME_RANGE_TO_PAGINATE }
        : { fromTs: current.fromTs - TIME_RANGE_TO_PAGINATE, toTs: previous.fromTs };
    return contains(adjacentPeriod, next) || this.isRequested(next) ? adjacentPeriod : withPrevious;
  }

  private moveTo(next: TimeWindow) {
    this.fetch(this.choosePeriodToRequest(next));
    this.previous = this.current;
    this.current = next;
    this.isPast = next.toTs <= Date.now();
    this.isFuture = next.fromTs > Date.now();
    this.columnTime = this.isPast || this.isFuture ? undefined : 'present';
    this.retry();
    this.changes.notify();
  }

  /**
   * Moves the guide to the present time, unless the viewer has moved it to past or future hours. If the
   * clock was put back, the guide moves back as well.
   */
  readonly followClock = () => {
    const present = getPresentTimeRange();
    this.isFuture &&= this.current.fromTs > present.fromTs;
    if (this.isPast || this.isFuture || this.current.fromTs === present.fromTs) return;
    this.previous = undefined;
    this.current = present;
    if (!this.isRequested(present)) this.fetch(includeNextPeriod(present));
    this.changes.notify();
  };

  /**
   * Returns the programme of a row that gets the focus when the up or down key leads there. Returns
   * undefined in past or future hours until a programme there has had the focus.
   */
  findProgrammeToFocus(programmes: EpgProgramme[]): EpgProgramme | undefined {
    const { columnTime, current } = this;
    if (columnTime === undefined) return undefined;
    // Use the present time if the remembered one isn't visible any more, because the guide has followed
    // the clock.
    const isVisible =
      columnTime !== 'present' && current.fromTs <= columnTime && columnTime < current.toTs;
    const time = isVisible ? columnTime : Date.now();
    return programmes.findLast(({ startDate }) => startDate <= time) ?? programmes[0];
  }

  /**
   * Called when a programme gets the focus. Unless the up or down key has led there, remembers its time
   * for these keys: the present time if the programme is on air, else its visible start.
   */
  handleProgrammeFocus(programme: EpgProgramme, programmes: EpgProgramme[]) {
    if (programme === this.findProgrammeToFocus(programmes)) return;
    const { fromTs, toTs } = this.current;
    const start = Math.max(programme.startDate, fromTs);
    const isPresent = isCurrentTimeBetween(start, Math.min(programme.endDate, toTs));
    this.columnTime = isPresent ? 'present' : start;
  }

  readonly getAndUpdateTimeRange = () => this.moveTo(getPresentTimeRange());

  readonly moveForward = () => this.moveTo(getFuture(this.current, TIME_RANGE_TO_PAGINATE));

  readonly moveBack = () => {
    const now = Date.now();
    const previousPeriod = getPast(this.current, TIME_RANGE_TO_PAGINATE);
    // Stop at the present time instead of skipping it with a whole step. This can happen because time
    // has passed since the viewer moved the guide forward.
    const wouldSkipPresent =
      this.current.fromTs > now && previousPeriod.fromTs < getNearestHalfHour(now);
    if (wouldSkipPresent) this.getAndUpdateTimeRange();
    else this.moveTo(previousPeriod);
  };

  /**
   * Requests the next page of channels. `epgChannelNumber` is the number of the last loaded channel.
   */
  handleEPGVerticalPagination(epgChannelNumber: number) {
    const { section, bucketId, bucket } = this;
    this.awaitedChannel = epgChannelNumber + 1;
    if (ContentSelectors.getSection(getState(), section).isFetchingNext) return;
    const sectionProps = {
      resultPerPage: CHANNELS_PER_PAGE,
      lastSeen: bucket?.paging?.lastSeen,
    };
    const callback = (isDone: boolean) => {
      // Show a message. Otherwise a failure would look as if nothing had been pressed, because the
      // button is hidden during the request.
      if (!isDone && this.awaitedChannel !== undefined) showFailure();
    };
    getStore()?.dispatch(
      ContentActions.fetchContentNextPageRequest({ section, bucketId, sectionProps, callback }),
    );
  }

  /**
   * Whether a channel is the first one on the page of channels that the viewer has requested. It then
   * gets the focus.
   */
  isAwaited = (epgChannelNumber: number) => epgChannelNumber === this.awaitedChannel;

  /** Called when the focus leaves a row. Channels that are loaded later must not take the focus. */
  stopWaiting() {
    this.awaitedChannel = undefined;
  }

  /**
   * Called when channels have been loaded. They only contain the programmes around the current time, so
   * this requests the other visible ones.
   */
  handleChannels(channelsCount: number) {
    if (channelsCount === this.channelsCount) return;
    const isFirstPage = this.channelsCount === undefined;
    this.channelsCount = channelsCount;
    const { current, bucket } = this;
    const present = getPresentTimeRange();
    this.requested = [present];
    // Check which programmes the store contains. The page may have been loaded hours ago, and another
    // row may have replaced a channel's programmes by the current and the next one.
    const hasProgrammes = isFirstPage
      ? ContentSelectors.getContentArrayByIds(getState(), bucket?.contentList).every(
          ({ programmes = [] }) =>
            (programmes[0]?.startDate ?? Infinity) <= current.fromTs &&
            (programmes.at(-1)?.endDate ?? 0) >= current.toTs,
        )
      : current.fromTs === present.fromTs;
    if (!hasProgrammes) this.fetch(current);
  }
}
