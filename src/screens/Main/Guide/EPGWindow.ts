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
  /** Whether the viewer has moved the guide to past hours. The guide then doesn't follow the clock. */
  private isPast = false;
  /**
   * Whether the viewer has moved the guide to future hours. The guide then doesn't follow the clock
   * until these hours begin.
   */
  private isFuture = false;
  /** Periods whose programmes were already requested for all loaded channels. */
  private requested: TimeWindow[] = [];
  private channelsCount?: number;
  /**
   * Place in the guide, counted from 1, of the first channel that the button for more channels adds.
   * This channel gets the focus. Undefined if the viewer hasn't pressed that button, or has moved the
   * focus since then.
   */
  private awaitedChannel?: number;
  /**
   * The time at which the up and down keys look for a programme in the next row: the present time, or a
   * time in milliseconds since 1970. Undefined after the guide was moved to past or future hours, until
   * one of their programmes gets the focus.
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
   * Whether the programmes of a period were requested and are still in the store. The store removes
   * programmes a day after their end.
   */
  private isRequested(window: TimeWindow): boolean {
    const oldestTime = Date.now() - DAY_TIME;
    this.requested = this.requested.filter(({ toTs }) => toTs > oldestTime);
    return window.fromTs >= oldestTime && this.requested.some((period) => contains(period, window));
  }

  /**
   * Returns the period whose programmes are requested when the guide moves to `next`: usually `next`
   * and the two hours before or after it. If the programmes of `next` were requested before, the period
   * may leave them out.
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

  /** Moves the guide to the present time, unless the viewer has moved it to past or future hours. */
  readonly followClock = () => {
    const present = getPresentTimeRange();
    // When the displayed hours have begun, let the guide follow the clock again.
    this.isFuture &&= this.current.fromTs > present.fromTs;
    if (this.isPast || this.isFuture || this.current.fromTs === present.fromTs) return;
    this.previous = undefined;
    this.current = present;
    if (!this.isRequested(present)) this.fetch(includeNextPeriod(present));
    this.changes.notify();
  };

  /** Returns the programme that gets the focus when the up or down key leads to a row. */
  findProgrammeToFocus(programmes: EpgProgramme[]): EpgProgramme | undefined {
    const { columnTime, current } = this;
    // Let the focus move to the nearest programme if no time is remembered.
    if (columnTime === undefined) return undefined;
    // Whether the remembered time is still displayed. It may not be, because the guide follows the
    // clock.
    const isVisible =
      columnTime !== 'present' && current.fromTs <= columnTime && columnTime < current.toTs;
    const time = isVisible ? columnTime : Date.now();
    return programmes.findLast(({ startDate }) => startDate <= time) ?? programmes[0];
  }

  /**
   * Called when a programme gets the focus. Remembers a time for the up and down keys: the present time
   * if the programme is on air, or else the start of its visible part.
   */
  handleProgrammeFocus(programme: EpgProgramme, programmes: EpgProgramme[]) {
    // Keep the remembered time if it belongs to the focused programme: the up or down key has probably
    // moved the focus here, and the next press should stay at the same time.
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
    // Whether moving back by two hours would lead from future hours to a period that has already begun.
    // The guide then moves to the present time instead.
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
      // If loading more channels has failed while the viewer is waiting, show a message. Without it,
      // the button would only be displayed again, as if the press had had no effect. Wait until the
      // button has been rendered and has the focus, which returns there when the message is closed.
      if (!isDone && this.awaitedChannel !== undefined) setTimeout(showFailure);
    };
    getStore()?.dispatch(
      ContentActions.fetchContentNextPageRequest({ section, bucketId, sectionProps, callback }),
    );
  }

  /**
   * Returns whether this is the first of the channels that the viewer has requested with the button
   * below the guide. This channel gets the focus when it is rendered.
   */
  isAwaited = (epgChannelNumber: number) => epgChannelNumber === this.awaitedChannel;

  /**
   * Called when a row of the guide loses the focus. Channels that are loaded after that don't take the
   * focus.
   */
  stopWaiting() {
    this.awaitedChannel = undefined;
  }

  /**
   * Called when channels have been loaded. The response only contains the programmes of the present
   * hours. If the guide displays other hours, requests the programmes of those.
   */
  handleChannels(channelsCount: number) {
    if (channelsCount === this.channelsCount) return;
    const isFirstPage = this.channelsCount === undefined;
    this.channelsCount = channelsCount;
    const { current, bucket } = this;
    const present = getPresentTimeRange();
    this.requested = [present];
    // Whether the store has the programmes of the displayed hours. Check this for the first channels:
    // they may have been loaded hours ago, or only with the current and the next programme, for another
    // row.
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
