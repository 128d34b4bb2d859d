import type { TimeWindow } from '../../../cardkit/guideTime';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { fillGaps, getProgrammesWithinTimeRange } from '../../../lib/store/content/programmes';

/** Joins placeholders that follow each other. */
function joinFillers(programmes: EpgProgramme[]): EpgProgramme[] {
  const joined: EpgProgramme[] = [];
  for (const programme of programmes) {
    const last = joined.at(-1);
    if (last?.placeholder && programme.placeholder) {
      joined.splice(-1, 1, { ...last, endDate: programme.endDate });
    } else joined.push(programme);
  }
  return joined;
}

/** Returns the programmes of a channel in a window, with one placeholder in each gap. */
export function shownProgrammes(
  programmes: EpgProgramme[] = [],
  { fromTs, toTs }: TimeWindow,
): EpgProgramme[] {
  const filled = joinFillers(fillGaps(programmes, fromTs, toTs, true));
  return getProgrammesWithinTimeRange(filled, [fromTs, toTs]);
}
