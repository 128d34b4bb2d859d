import { convertToPascalCase } from '../../../foundation/text';
import type { FighterStatsModel } from '../../../lib/store/fighterProfile/fighterStats';

type Translate = (key: string) => string;

/** What a fighter is compared by. */
type FighterStatKey = Exclude<keyof FighterStatsModel, 'externalId' | 'photos'>;

export interface TapeRow {
  key: FighterStatKey;
  /** The key of the text between both corners. */
  label?: string;
  look: 'text' | 'quiet' | 'figure';
}

const figure = (key: FighterStatKey): TapeRow => ({ key, label: key, look: 'figure' });

/** What stands below the names, from top to bottom. */
export const tape: TapeRow[][] = [
  [
    { key: 'date', look: 'quiet' },
    { key: 'result', label: 'lastFight', look: 'text' },
    { key: 'opponent', look: 'text' },
  ],
  [figure('age'), figure('weight'), figure('height'), figure('reach')],
  [figure('winsByKo'), figure('sigStrikes'), figure('winsBySub'), figure('takedowns')],
];

/** Stands for what nobody knows. */
export const MISSING = '-';
const BLANK = '\u00a0';

/** Not every language has all words of the sport; then the key itself is still readable. */
export function translateOrPrettyPrint(key: string, translate: Translate): string {
  const text = translate(key);
  return text.includes('##') ? convertToPascalCase(key) : text;
}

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
  return String(fighter[key] ?? '') || MISSING;
}
