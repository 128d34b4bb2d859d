import type { ValueOf } from '../../../foundation/sameNames';
import { ONE_HOUR } from '../../../localisation/dates';
import { EPG_MENU_LABELS } from '../../../localisation/labelKeys';

const { TODAY, TOMORROW, LATER } = EPG_MENU_LABELS;

/** The days that the guide beside a video can show. Each is the key of its text, too. */
export const ExternalEPGTabs = { TODAY, TOMORROW, LATER } as const;
export type GuideDay = ValueOf<typeof ExternalEPGTabs>;

/** Further ahead, few channels know what they will show. */
const REACH = 72 * ONE_HOUR;

/** When the viewer's clock strikes midnight. Where clocks change, a day has not 24 hours. */
function midnightIn(days: number) {
  const now = new Date();
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() + days).getTime();
}

/** From when to when a day of the guide goes, in epoch milliseconds. */
export function getFromToTs(day: GuideDay = TODAY) {
  switch (day) {
    case TODAY:
      return { fromTs: Date.now(), toTs: midnightIn(1) - 1 };
    case TOMORROW:
      return { fromTs: midnightIn(1), toTs: midnightIn(2) - 1 };
    case LATER:
      return { fromTs: midnightIn(2), toTs: Date.now() + REACH };
  }
}
