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

/** How many seasons an answer brings of each side, unless there are no more. */
const SIZE = 20;

type Answer = Partial<Record<Side, Season[]>>;

const fetchAdjacent = (seriesId: Id, seasonId: Id) =>
  dataOf(
    api.get<Answer>(`/series/${seriesId}/adjacentTo/${seasonId}`, {
      version: 'v4',
      queryParams: { size: SIZE },
    }),
  );

interface End {
  last: Id;
  hasMore: boolean;
  isAwaited: boolean;
  hasFailed: boolean;
}

/** The seasons of a series around one of them, read on both sides as far as the viewer goes. */
export class AdjacentSeasons {
  /** In display order. Nothing until it is known what stands beside the season, or that nobody knows. */
  private seasons: readonly Season[] = [];
  /** What there is to draw, and whether more of it is on its way or could not be had. */
  strip = { seasons: this.seasons, isFetching: false, isMissing: false };
  private readonly received: Set<Id>;
  private readonly ends: Record<Side, End>;
  private onChange?: () => void;
  /** Where the viewer is. */
  private place = 0;

  constructor(
    private readonly seriesId: Id,
    private readonly current: Season,
  ) {
    const end = { last: current.id, hasMore: true, isAwaited: false, hasFailed: false };
    this.ends = { precedingSeasons: { ...end }, followingSeasons: { ...end } };
    this.received = new Set([current.id]);
  }

  /** Begins to read. Nothing more is asked for after the returned function was called. */
  follow = (onChange: () => void) => {
    this.onChange = onChange;
    const isBegun = this.seasons.length > 0 || SIDES.some((side) => this.ends[side].isAwaited);
    if (!isBegun) void this.read(this.current.id, SIDES);
    return () => {
      this.onChange = undefined;
    };
  };

  /** The viewer is at this season: what lies beyond an end is read when he is there. */
  reach = (index: number) => {
    this.place = index;
    const isAt = {
      precedingSeasons: index === 0,
      followingSeasons: index === this.seasons.length - 1,
    };
    const due = SIDES.filter((side) => {
      const { hasMore, isAwaited } = this.ends[side];
      return isAt[side] && hasMore && !isAwaited;
    });
    // Of a season that stands alone, one answer brings both sides.
    for (const from of new Set(due.map((side) => this.ends[side].last))) {
      const sides = due.filter((side) => this.ends[side].last === from);
      void this.read(from, sides);
    }
  };

  askAgain = () => this.reach(this.place);

  private tell() {
    const ends = SIDES.map((side) => this.ends[side]);
    this.strip = {
      seasons: this.seasons,
      isFetching: ends.some(({ isAwaited }) => isAwaited),
      isMissing: ends.some(({ hasFailed }) => hasFailed),
    };
    this.onChange?.();
  }

  private async read(from: Id, sides: readonly Side[]) {
    for (const side of sides) this.ends[side].isAwaited = true;
    this.tell();
    const answer = await fetchAdjacent(this.seriesId, from).catch((error): Answer | undefined => {
      console.warn('ERROR fetching adjacent seasons', error);
      // Nothing stands beside what is gone.
      return isNotFound(failureOf(error)) ? {} : undefined;
    });
    for (const side of sides) {
      Object.assign(this.ends[side], { isAwaited: false, hasFailed: !answer });
    }
    if (!this.onChange) return;

    if (this.seasons.length === 0) this.seasons = [this.current];
    const barren = answer
      ? sides.filter((side) => !this.take(side, withoutInvalidFields(answer)[side]))
      : [];
    this.tell();
    for (const side of barren) void this.read(this.ends[side].last, [side]);
  }

  /** False when there are more seasons, but none so far that the viewer could see. */
  private take(side: Side, sent: unknown): boolean {
    const answer: Season[] = Array.isArray(sent) ? sent : [];
    const isBefore = side === 'precedingSeasons';
    const added = answer.filter(({ id }) => !this.received.has(id));
    for (const { id } of added) this.received.add(id);
    const shown = added.filter(({ episodeCount = 0 }) => episodeCount > 0);
    this.seasons = isBefore ? [...shown, ...this.seasons] : [...this.seasons, ...shown];

    const end = this.ends[side];
    end.last = answer.at(isBefore ? 0 : -1)?.id ?? end.last;
    end.hasMore = answer.length >= SIZE && added.length > 0;
    return shown.length > 0 || !end.hasMore;
  }
}
