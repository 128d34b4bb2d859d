import { convertToPascalCase } from '../../../foundation/text';
import type { FighterStatsModel } from '../../../lib/store/fighterProfile/fighterStats';
import { getLocalisedDateTime } from '../../../localisation/dates';

type Translate = (key: string) => string;

/** A field of the statistics that can be displayed as text. */
type FighterStatKey = Exclude<keyof FighterStatsModel, 'externalId' | 'photos'>;

export const lastFightFields = ['date', 'result', 'opponent'] as const;

/**
 * The statistics in which the two fighters are compared, in groups. Each name is also the label key of
 * its text.
 */
export const comparedStats = [
  ['age', 'weight', 'height', 'reach'],
  ['winsByKo', 'sigStrikes', 'winsBySub', 'takedowns'],
] as const;

export type ComparedStat = (typeof comparedStats)[number][number];

/** The text for an unknown value. */
export const MISSING = '-';
export const BLANK = '\u00a0';

/**
 * Returns the translation of a label key. If the language has none, returns a readable form of the key.
 */
export function translateOrPrettyPrint(key: string, translate: Translate): string {
  const text = translate(key);
  return text.includes('##') ? convertToPascalCase(key) : text;
}

/**
 * Returns a date such as "2026-3-9" in the viewer's date format. Adds the missing zeros first: without
 * them, the day would depend on the time zone.
 */
const formatDate = (date = '') =>
  getLocalisedDateTime(date.replace(/\b\d\b/g, '0$&'), {
    dateFormat: 'PP',
    ignoreTimezone: true,
  }) || date;

/**
 * Returns the text for one statistic of a fighter, or "-" if the value is unknown. A fighter without a
 * winning streak gets a blank text for that statistic.
 */
export function getSideText(
  fighter: FighterStatsModel | undefined,
  key: FighterStatKey,
  translate: Translate,
): string {
  if (!fighter) return MISSING;
  if (key === 'streak') {
    return fighter.streak ? `${fighter.streak}-${translate('fightWinStreak')}` : BLANK;
  }
  if (key === 'result') {
    const parts = fighter.result.map((part) => translateOrPrettyPrint(part, translate));
    return parts.join(' - ') || MISSING;
  }
  if (key === 'date') return formatDate(fighter.date) || MISSING;
  return String(fighter[key] ?? '') || MISSING;
}
