import type { Id } from '../../lib/store/content/model';
import { api, dataOf } from '../../lib/store/core/api';
import { failureOf, isNotFound } from '../../lib/store/core/failures';
import { withoutInvalidFields } from '../../lib/store/core/withoutInvalidFields';

export interface Season {
  id: Id;
  title?: string;
  seasonNumber?: number;
  episodeCount?: number;
}

const SIDES = ['precedingSeasons', 'followingSeasons'] as const;
type Side = (typeof SIDES)[number];

/**
 * Number of seasons that are requested before and after a season. If the service returns fewer on one
 * side, there are no more on that side.
 */
const PAGE_SIZE = 20;

type Answer = Partial<Record<Side, Season[]>>;

const fetchAdjacent = (seriesId: Id, seasonId: Id) =>
  dataOf(
    api.get<Answer>(`/series/${seriesId}/adjacentTo/${seasonId}`, {
      version: 'v4',
      queryParams: { size: PAGE_SIZE },
    }),
  );

interface End {
  lastId: Id;
  hasMore: boolean;
  isFetching: boolean;
  hasFailed: boolean;
}

/**
 * Loads the seasons of a series around the current one, and more of them when the focus reaches the
 * first or last tab.
 */
export class AdjacentSeasons {
  /**
   * The seasons that have a tab, in display order. Empty until the first request has been answered or
   * has failed.
   */
  private seasons: readonly Season[] = [];
  /**
   * The state that the tabs render. `isMissing` is true if seasons couldn't be loaded, until a retry
   * succeeds.
   */
  snapshot = { seasons: this.seasons, isFetching: false, isMissing: false };
  private readonly receivedIds: Set<Id>;
  private readonly ends: Record<Side, End>;
  private onChange?: () => void;
  private focusedIndex = 0;

  constructor(
    private readonly seriesId: Id,
    private readonly current: Season,
  ) {
    const end = { lastId: current.id, hasMore: true, isFetching: false, hasFailed: false };
    this.ends = { precedingSeasons: { ...end }, followingSeasons: { ...end } };
    this.receivedIds = new Set([current.id]);
  }

  /**
   * Sets the listener for changes, and loads the first seasons. Returns a function that removes the
   * listener.
   */
  subscribe = (onChange: () => void) => {
    this.onChange = onChange;
    const hasStarted = this.seasons.length > 0 || SIDES.some((side) => this.ends[side].isFetching);
    if (!hasStarted) void this.fetch(this.current.id, SIDES);
    return () => {
      this.onChange = undefined;
    };
  };

  /**
   * Loads more seasons if the focused tab is the first or the last one. Called when a tab gets the
   * focus, and to retry after a failure.
   */
  handleFocus = (index: number) => {
    this.focusedIndex = index;
    const isAtEnd = {
      precedingSeasons: index === 0,
      followingSeasons: index === this.seasons.length - 1,
    };
    const sidesToFetch = SIDES.filter((side) => {
      const { hasMore, isFetching } = this.ends[side];
      return isAtEnd[side] && hasMore && !isFetching;
    });
    // If the first request has failed, both sides continue from the current season. Send a single
    // request for both, because its answer contains the earlier and the later seasons.
    for (const fromId of new Set(sidesToFetch.map((side) => this.ends[side].lastId))) {
      const sides = sidesToFetch.filter((side) => this.ends[side].lastId === fromId);
      void this.fetch(fromId, sides);
    }
  };

  retry = () => this.handleFocus(this.focusedIndex);

  private notify() {
    const ends = SIDES.map((side) => this.ends[side]);
    this.snapshot = {
      seasons: this.seasons,
      isFetching: ends.some(({ isFetching }) => isFetching),
      isMissing: ends.some(({ hasFailed }) => hasFailed),
    };
    this.onChange?.();
  }

  private async fetch(fromId: Id, sides: readonly Side[]) {
    for (const side of sides) this.ends[side].isFetching = true;
    this.notify();
    const answer = await fetchAdjacent(this.seriesId, fromId).catch((error): Answer | undefined => {
      console.warn('ERROR fetching adjacent seasons', error);
      // If the season doesn't exist any more (404), return an empty answer. After other errors, return
      // undefined, which leads to a retry.
      return isNotFound(failureOf(error)) ? {} : undefined;
    });
    for (const side of sides) {
      Object.assign(this.ends[side], { isFetching: false, hasFailed: !answer });
    }
    // Ignore answers that arrive after the tabs were removed.
    if (!this.onChange) return;

    if (this.seasons.length === 0) this.seasons = [this.current];
    const sidesToContinue = answer
      ? sides.filter((side) => !this.addSeasons(side, withoutInvalidFields(answer)[side]))
      : [];
    this.notify();
    for (const side of sidesToContinue) void this.fetch(this.ends[side].lastId, [side]);
  }

  /**
   * Adds tabs for the received seasons that have episodes. Returns false if more seasons have to be
   * requested at once, because no tab was added and the service has more.
   */
  private addSeasons(side: Side, list: unknown): boolean {
    const received: Season[] = Array.isArray(list) ? list : [];
    const isBefore = side === 'precedingSeasons';
    const added = received.filter(({ id }) => !this.receivedIds.has(id));
    for (const { id } of added) this.receivedIds.add(id);
    const visible = added.filter(({ episodeCount = 0 }) => episodeCount > 0);
    this.seasons = isBefore ? [...visible, ...this.seasons] : [...this.seasons, ...visible];

    const end = this.ends[side];
    end.lastId = received.at(isBefore ? 0 : -1)?.id ?? end.lastId;
    end.hasMore = received.length >= PAGE_SIZE && added.length > 0;
    return visible.length > 0 || !end.hasMore;
  }
}
