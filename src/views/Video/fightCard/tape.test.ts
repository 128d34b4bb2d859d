import { expect, test } from 'vitest';
import { transformFighterStats } from '../../../lib/store/fighterProfile/fighterStats';
import { getSideText } from './tape';

const labels: Record<string, string> = {
  win: 'WIN',
  koTko: 'KO - TKO',
  fightWinStreak: 'Fight Win Streak',
};
const translate = (key: string) => labels[key] ?? `__##${key}##__`;

const veteran = transformFighterStats({
  age: 35,
  fights: [{ outcome: 'WIN', winMethod: 'KO_TKO' }],
  records: { winsStreak: 6, winsByKo: 0 },
});
const newcomer = transformFighterStats({ fights: [{ outcome: 'WIN', winMethod: 'DECISION' }] });

test.each([
  ['a number', veteran, 'age', '35'],
  ['none of something', veteran, 'winsByKo', '0'],
  ['a long streak', veteran, 'streak', '6-Fight Win Streak'],
  ['no streak', newcomer, 'streak', '\u00a0'],
  ['how the last fight went', veteran, 'result', 'WIN - KO - TKO'],
  ['a word that the language lacks', newcomer, 'result', 'WIN - Decision'],
  ['what nobody knows', newcomer, 'opponent', '-'],
  ['a fighter whom the platform has not told of', undefined, 'result', '-'],
] as const)('%s', (_, fighter, key, text) => {
  expect(getSideText(fighter, key, translate)).toBe(text);
});
