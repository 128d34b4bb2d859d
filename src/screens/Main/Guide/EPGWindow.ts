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
import { listenersOf } from '../../../platform/listeners';
import { TIME_RANGE_TO_PAGINATE } from './layout';
import { getPresentTimeRange } from './timeModel';

const CHANNELS_PER_PAGE = 6;

/** A window with the one after it, so that a guide that follows the clock need not ask each time. */
const withNext = ({ fromTs, toTs }: TimeWindow): TimeWindow => ({
  fromTs,
  toTs: toTs + TIME_RANGE_TO_PAGINATE,
});

const covers = (one: TimeWindow, other: TimeWindow) =>
  one.fromTs <= other.fromTs && other.toTs <= one.toTs;

/** The two hours that a row of the guide shows, the same for all of its channels. */
export class EPGWindow {
  current = getPresentTimeRange();
  private readonly changes = listenersOf<void>();
  readonly onChange = this.changes.add;

  private readonly section: string;
  private readonly bucketId: string;
  private before?: TimeWindow;
  /** Whether the viewer has moved the window to hours that were over already. */
  private isPast = false;
  /** Whether the viewer has moved the window to hours that hadn't begun yet. */
  private isAhead = false;
  /** For which times all channels have their programmes. */
  private held: TimeWindow[] = [];
  private channelsCount?: number;
  private calledChannel?: number;
  /** Time that Up and Down keep to from row to row: the present, or a time in epoch milliseconds. */
  private columnTime?: 'present' | number = 'present';

  constructor(section: string, bucketId: string) {
    this.section = section;
    this.bucketId = bucketId;
  }

  private get bucket() {
    return ContentSelectors.getBucketById(getState(), this.bucketId);
  }

  /** Whether programmes or channels are on their way. */
  get isFetching(): boolean {
    return Boolean(this.bucket?.isFetchingNext);
  }

  private fetch(window: TimeWindow) {
    const { bucketId } = this;
    const { fromTs: from, toTs: to } = window;
    this.held.push(window);
    getStore()?.dispatch(ContentActions.fetchEPGNextProgrammesRequest({ bucketId, from, to }));
  }

  /** Asks again for what has failed to arrive of the hours that are shown. */
  readonly askAgain = () => {
    const { fromTs, toTs } = this.current;
    for (const { part, isFetching } of this.bucket?.missing ?? []) {
      const isShown = part.from < toTs && part.to > fromTs;
      if (isShown && !isFetching) getStore()?.dispatch(ContentActions.fetchEPGPartRequest(part));
    }
  };

  /** Whether the store has the programmes of these hours. It drops them after a day. */
  private isHeld(window: TimeWindow): boolean {
    const reach = Date.now() - DAY_TIME;
    this.held = this.held.filter(({ toTs }) => toTs > reach);
    return window.fromTs >= reach && this.held.some((span) => covers(span, window));
  }

  /** What to ask for when the window moves there: more than it shows, for the move after it. */
  private spanFor(next: TimeWindow): TimeWindow {
    const { current, before } = this;
    const upToIt = { fromTs: next.fromTs - TIME_RANGE_TO_PAGINATE, toTs: next.toTs };
    if (!before) return upToIt;
    const ahead =
      before.toTs < current.toTs
        ? { fromTs: before.toTs, toTs: current.toTs + TIME_RANGE_TO_PAGINATE }
        : { fromTs: current.fromTs - TIME_RANGE_TO_PAGINATE, toTs: before.fromTs };
    return covers(ahead, next) || this.isHeld(next) ? ahead : upToIt;
  }

  private show(next: TimeWindow) {
    this.fetch(this.spanFor(next));
    this.before = this.current;
    this.current = next;
    this.isPast = next.toTs <= Date.now();
    this.isAhead = next.fromTs > Date.now();
    this.columnTime = this.isPast || this.isAhead ? undefined : 'present';
    this.askAgain();
    this.changes.tell();
  }

  /**
   * Moves the window to the present, unless the viewer has moved it to past or future hours. The clock may
   * also have been put back.
   */
  readonly follow = () => {
    const present = getPresentTimeRange();
    this.isAhead &&= this.current.fromTs > present.fromTs;
    if (this.isPast || this.isAhead || this.current.fromTs === present.fromTs) return;
    this.before = undefined;
    this.current = present;
    if (!this.isHeld(present)) this.fetch(withNext(present));
    this.changes.tell();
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
    // Time went on since the guide was moved ahead: a whole step would lead past the present.
    const isNextToPresent = this.current.fromTs > now && past.fromTs < getNearestHalfHour(now);
    if (isNextToPresent) this.getAndUpdateTimeRange();
    else this.show(past);
  };

  /** Asks for the channels after this one, the last. */
  handleEPGVerticalPagination(epgChannelNumber: number) {
    const { section, bucketId, bucket } = this;
    this.calledChannel = epgChannelNumber + 1;
    if (ContentSelectors.getSection(getState(), section).isFetchingNext) return;
    const sectionProps = {
      resultPerPage: CHANNELS_PER_PAGE,
      lastSeen: bucket?.paging?.lastSeen,
    };
    getStore()?.dispatch(
      ContentActions.fetchContentNextPageRequest({ section, bucketId, sectionProps }),
    );
  }

  /** Whether the channel is the first of a page that the viewer waits for. */
  isCalled = (epgChannelNumber: number) => epgChannelNumber === this.calledChannel;

  /** Who goes elsewhere meanwhile must not be called back. */
  leave() {
    this.calledChannel = undefined;
  }

  /** Channels come with what is on when they are loaded: asks for the rest of what is shown. */
  complete(channelsCount: number) {
    if (channelsCount === this.channelsCount) return;
    const isFirstPage = this.channelsCount === undefined;
    this.channelsCount = channelsCount;
    const { current, bucket } = this;
    const present = getPresentTimeRange();
    this.held = [present];
    // The page may have been loaded long before its guide comes into sight.
    const isKnown = isFirstPage
      ? ContentSelectors.getContentArrayByIds(getState(), bucket?.contentList).some(
          ({ programmes }) => (programmes?.at(-1)?.endDate ?? 0) >= current.toTs,
        )
      : current.fromTs === present.fromTs;
    if (!isKnown) this.fetch(current);
  }
}
