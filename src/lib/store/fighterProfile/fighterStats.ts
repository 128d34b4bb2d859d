import {
  type FighterProfileRecord,
  FightOutcomeLabel,
  type PastFight,
  WinMethodLabel,
} from './model';

/** Of won fights. Shorter ones are not worth a word. */
const LONG_STREAK = 3;

const labelIn = (labels: Record<string, string>, name = '') =>
  Object.hasOwn(labels, name) ? labels[name] : undefined;

/** The keys of the texts that say how a fight went, first the outcome; none when that is unknown. */
export function getFightResult({ outcome, winMethod }: PastFight): string[] {
  const result = labelIn(FightOutcomeLabel, outcome);
  const method = labelIn(WinMethodLabel, winMethod);
  return result ? [result, ...(method ? [method] : [])] : [];
}

export function getHeightInFeet(height: number): string {
  const inches = Math.round(height);
  return `${Math.floor(inches / 12)}' ${inches % 12}"`;
}

/** Nobody weighs nothing: 0 stands for what is not known. */
const measured = (value: number | undefined, write: (value: number) => string) =>
  value ? write(value) : undefined;

const dateOf = ({ date }: PastFight) => (Array.isArray(date) ? date.join('-') : date);

/** "M Vinge" */
const opponentOf = ({ opponent }: PastFight) =>
  [opponent?.firstName?.[0], opponent?.lastName].filter(Boolean).join(' ');

/** A fighter as the tale of the tape shows them. What nobody knows is missing. */
export function transformFighterStats(fighter: FighterProfileRecord) {
  const { wins, losses, draws, records } = fighter;
  const lastFight = fighter.fights?.[0] ?? {};
  const photoOf = (mediaType: string) =>
    fighter.fighterGallery?.find((entry) => entry.mediaType === mediaType)?.imgUrl;
  return {
    externalId: fighter.externalSource?.id,
    photos: { red: photoOf('RED_CORNER'), blue: photoOf('BLUE_CORNER') },
    firstName: fighter.firstName,
    lastName: fighter.lastName,
    record: [wins, losses, draws].map((count) => count ?? 0).join('-'),
    streak: (records?.winsStreak ?? 0) < LONG_STREAK ? undefined : records?.winsStreak,
    date: dateOf(lastFight),
    result: getFightResult(lastFight),
    opponent: opponentOf(lastFight),
    age: fighter.age,
    weight: measured(fighter.weight, (pounds) => `${pounds} lbs`),
    height: measured(fighter.height, getHeightInFeet),
    reach: measured(fighter.armReach, (inches) => `${inches}"`),
    winsByKo: records?.winsByKo,
    sigStrikes: fighter.significantStrikes?.landedPerMin,
    winsBySub: records?.winsBySubmission,
    takedowns: fighter.grappling?.takedownAvg,
  };
}

export type FighterStatsModel = ReturnType<typeof transformFighterStats>;
