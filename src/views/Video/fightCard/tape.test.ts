/*
 * Checks the texts of getSideText for a fighter with most values, one with few and none at all.
 */
import { expect, test } from 'vitest';
import { transformFighterStats } from '../../../lib/store/fighterProfile/fighterStats';
import { getSideText } from './tape';

const labels: Record<string, string> = {
  win: 'WIN',
  koTko: 'KO - TKO',
  fightWinStreak: 'Fight Win Streak',
};
/**
 * Marks unknown keys with "##", which translateOrPrettyPrint takes as the sign of a missing
 * translation.
 */
const translate = (key: string) => labels[key] ?? `__##${key}##__`;

/**
 * The single digits in the date exercise the padding with zeros, and the zero wins must not count
 * as missing.
 */
const veteran = transformFighterStats({
  age: 35,
  fights: [{ date: [2026, 3, 9], outcome: 'WIN', winMethod: 'KO_TKO' }],
  records: { winsStreak: 6, winsByKo: 0 },
});
const newcomer = transformFighterStats({
  fights: [{ date: 'last spring', outcome: 'WIN', winMethod: 'DECISION' }],
});

// The constant assertion keeps the keys as literals, which the key parameter of getSideText
// requires.
test.each([
  ['a number', veteran, 'age', '35'],
  ['a value of zero', veteran, 'winsByKo', '0'],
  ['a long streak', veteran, 'streak', '6-Fight Win Streak'],
  ['no streak', newcomer, 'streak', '\u00a0'],
  ['the date of the last fight', veteran, 'date', 'Mar 9, 2026'],
  ['a date in another format', newcomer, 'date', 'last spring'],
  ['the result of the last fight', veteran, 'result', 'WIN - KO - TKO'],
  ['a result without a translation', newcomer, 'result', 'WIN - Decision'],
  ['an unknown value', newcomer, 'opponent', '-'],
  ['a fighter without statistics', undefined, 'result', '-'],
] as const)('the text for %s', (_, fighter, key, text) => {
  expect(getSideText(fighter, key, translate)).toBe(text);
});
