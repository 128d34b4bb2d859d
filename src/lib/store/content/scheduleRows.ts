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
 * Which row each heading of the schedule stands above: the first one of its time. Headings without a
 * row share the empty id.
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
 * The day of a schedule row, from the first of its items that has one.
 * @public For schedules whose rows come without a title.
 */
export function getScheduleBucketTitle(
  locale: string,
  items: Pick<ContentItem, 'startDate'>[],
): string | null {
  const start = items.find(({ startDate }) => startDate)?.startDate;
  return start ? getFormatedStartDate(locale, start) : null;
}
