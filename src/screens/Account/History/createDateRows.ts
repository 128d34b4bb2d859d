import type { ContentItem } from '../../../lib/store/content/model';
import type { DayGroup } from '../../../lib/store/content/playback';
import { getLocalisedDateTime } from '../../../localisation/dates';
import type { GridRow } from '../CardGrid';
import { getGridVideoRows } from '../getGridVideoRows';

/**
 * Returns the rows of the history, with the date above the first row of each day. Videos without a date
 * are in the last rows.
 */
export function createDateRows(days: DayGroup[], cardsPerRow: number): GridRow<ContentItem>[] {
  const createRows = (videos: ContentItem[], title: string) =>
    getGridVideoRows(videos, cardsPerRow).map((row, index) =>
      index === 0 ? { ...row, title } : row,
    );
  const undated = days.filter(({ timestamp }) => !timestamp).flatMap(({ videos }) => videos);
  return [
    ...days
      .filter(({ timestamp }) => timestamp)
      .flatMap(({ timestamp, videos }) => createRows(videos, getLocalisedDateTime(timestamp))),
    ...createRows(undated, ''),
  ];
}
