import type { TimeWindow } from '../../../cardkit/guideTime';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { fillGaps, getProgrammesWithinTimeRange } from '../../../lib/store/content/programmes';

/** Joins consecutive placeholders, so that a gap is displayed as a single card. */
function joinPlaceholders(programmes: EpgProgramme[]): EpgProgramme[] {
  const joined: EpgProgramme[] = [];
  for (const programme of programmes) {
    const last = joined.at(-1);
    if (last?.placeholder && programme.placeholder) {
      joined.splice(-1, 1, { ...last, endDate: programme.endDate });
    } else joined.push(programme);
  }
  return joined;
}

/** Returns the programmes of a channel that are visible in a period, with a placeholder in each gap. */
export function getVisibleProgrammes(
  programmes: EpgProgramme[] = [],
  { fromTs, toTs }: TimeWindow,
): EpgProgramme[] {
  const filled = joinPlaceholders(fillGaps(programmes, fromTs, toTs, true));
  return getProgrammesWithinTimeRange(filled, [fromTs, toTs]);
}
