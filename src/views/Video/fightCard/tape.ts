import { convertToPascalCase } from '../../../foundation/text';
import type { FighterStatsModel } from '../../../lib/store/fighterProfile/fighterStats';
import { getLocalisedDateTime } from '../../../localisation/dates';

type Translate = (key: string) => string;

/** What a fighter is compared by. */
type FighterStatKey = Exclude<keyof FighterStatsModel, 'externalId' | 'photos'>;

/** What is told of it. */
export const lastFight = ['date', 'result', 'opponent'] as const;

/** In groups. Each is also the key of the text that says what it stands for. */
export const figures = [
  ['age', 'weight', 'height', 'reach'],
  ['winsByKo', 'sigStrikes', 'winsBySub', 'takedowns'],
] as const;

export type Figure = (typeof figures)[number][number];

/** Stands for what nobody knows. */
export const MISSING = '-';
export const BLANK = '\u00a0';

/** Not every language has all words of the sport; then the key itself is still readable. */
export function translateOrPrettyPrint(key: string, translate: Translate): string {
  const text = translate(key);
  return text.includes('##') ? convertToPascalCase(key) : text;
}

/** A day as the viewer writes it, from "2026-3-9"; with both zeros it means the same day everywhere. */
const writeDay = (date = '') =>
  getLocalisedDateTime(date.replace(/\b\d\b/g, '0$&'), {
    dateFormat: 'PP',
    ignoreTimezone: true,
  }) || date;

/** What a corner has in a row. */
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
  if (key === 'date') return writeDay(fighter.date) || MISSING;
  return String(fighter[key] ?? '') || MISSING;
}
