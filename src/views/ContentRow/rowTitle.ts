import type { Row } from '../../lib/store/content/selectors';
import { getLocalisedDateTime } from '../../localisation/dates';

const DAY = /^\d{4}-\d{2}-\d{2}$/;

/** The service names the rows of a schedule after their days. */
export function rowTitle({ rowTypeData, name = '' }: Row): string {
  const title = rowTypeData?.title || name;
  if (!DAY.test(title)) return title;
  const day = getLocalisedDateTime(title, { ignoreTimezone: true });
  return day.toLocaleUpperCase() || title;
}
