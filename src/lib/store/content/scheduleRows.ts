import type { AppState } from '../slices';
import type { ContentItem } from './model';
import { keyOf } from './normalise';
import { isBucketNormalized } from './predicates';
import { getFormatedStartDate, getScheduleBucketSubSection } from './schedule';
import { ContentSelectors } from './selectors';

interface ScheduleRow {
  bucketId: string;
  contentList?: (string | ContentItem)[];
}

const headings = ['liveThisWeek', 'nextWeek', 'later'] as const;

/**
 * Returns the headings of the schedule, such as "nextWeek". The key of each heading is the id of the
 * row below it. The first heading without rows has the key ''.
 */
export function getScheduleSubSections(state: AppState, rows: ScheduleRow[]) {
  const places = new Map<string, string>();
  for (const row of rows) {
    const [first] = row.contentList ?? [];
    if (first === undefined) continue;
    const key = isBucketNormalized(row) ? (row.contentList[0] ?? '') : keyOf(first as ContentItem);
    const start = ContentSelectors.getContentStartDate(state, key) ?? 0;
    const heading = getScheduleBucketSubSection(start);
    if (!places.has(heading)) places.set(heading, row.bucketId);
  }
  const subSections: Record<string, { label: (typeof headings)[number] }> = {};
  for (const label of headings) subSections[places.get(label) ?? ''] ??= { label };
  return subSections;
}

/**
 * Returns the date of a schedule row, which is that of its first item with a start time.
 * @public For schedules whose rows have no title.
 */
export function getScheduleBucketTitle(
  locale: string,
  items: Pick<ContentItem, 'startDate'>[],
): string | null {
  const start = items.find(({ startDate }) => startDate)?.startDate;
  return start ? getFormatedStartDate(locale, start) : null;
}
