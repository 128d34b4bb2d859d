import type { ContentItem } from '../../../lib/store/content/model';
import type { DayGroup } from '../../../lib/store/content/playback';
import { getLocalisedDateTime } from '../../../localisation/dates';
import type { GridRow } from '../CardGrid';
import { getGridVideoRows } from '../getGridVideoRows';

/** The rows of each day, the first one under its date. What nobody dated goes on without one. */
export function dateRows(days: DayGroup[], cardsPerRow: number): GridRow<ContentItem>[] {
  const rowsOf = (videos: ContentItem[], title: string) =>
    getGridVideoRows(videos, cardsPerRow).map((row, index) =>
      index === 0 ? { ...row, title } : row,
    );
  const undated = days.filter(({ timestamp }) => !timestamp).flatMap(({ videos }) => videos);
  return [
    ...days
      .filter(({ timestamp }) => timestamp)
      .flatMap(({ timestamp, videos }) => rowsOf(videos, getLocalisedDateTime(timestamp))),
    ...rowsOf(undated, ''),
  ];
}
