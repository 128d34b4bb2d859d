import type { Row } from '../../lib/store/content/selectors';
import { getLocalisedDateTime } from '../../localisation/dates';

const DAY = /^\d{4}-\d{2}-\d{2}$/;

/**
 * Returns the title of a row. If the row is named after a day, such as "2026-03-29", returns this date
 * in the viewer's language and in capital letters.
 */
export function getRowTitle({ rowTypeData, name = '' }: Row): string {
  const title = rowTypeData?.title || name;
  if (!DAY.test(title)) return title;
  const day = getLocalisedDateTime(title, { ignoreTimezone: true });
  return day.toLocaleUpperCase() || title;
}
