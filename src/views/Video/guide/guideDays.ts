import type { ValueOf } from '../../../foundation/stringEnum';
import { ONE_HOUR } from '../../../localisation/dates';
import { EPG_MENU_LABELS } from '../../../localisation/labelKeys';

const { TODAY, TOMORROW, LATER } = EPG_MENU_LABELS;

/** The days that viewers can select in the guide beside a video. Their values are label keys. */
export const ExternalEPGTabs = { TODAY, TOMORROW, LATER } as const;
export type GuideDay = ValueOf<typeof ExternalEPGTabs>;

/**
 * End of the period "later" in the guide, in milliseconds from now. Few channels announce programmes
 * that start after that.
 */
const MAX_RANGE_MS = 72 * ONE_HOUR;

/**
 * Returns when a coming day begins, in milliseconds since 1970. `days` is 1 for tomorrow. Don't add 24
 * hours for each day, because days on which clocks change are shorter or longer.
 */
function getMidnight(days: number) {
  const now = new Date();
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() + days).getTime();
}

/**
 * Returns the start and the end of the selected period, in milliseconds since 1970. "Today" begins at
 * the current time.
 */
export function getFromToTs(day: GuideDay = TODAY) {
  switch (day) {
    case TODAY:
      return { fromTs: Date.now(), toTs: getMidnight(1) - 1 };
    case TOMORROW:
      return { fromTs: getMidnight(1), toTs: getMidnight(2) - 1 };
    case LATER:
      return { fromTs: getMidnight(2), toTs: Date.now() + MAX_RANGE_MS };
  }
}
