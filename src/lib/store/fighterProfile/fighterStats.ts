import {
  type FighterProfileRecord,
  FightOutcomeLabel,
  type PastFight,
  WinMethodLabel,
} from './model';

/** Minimum number of consecutive wins that is displayed as a streak. */
const MIN_STREAK = 3;

const findLabel = (labels: Record<string, string>, name = '') =>
  Object.hasOwn(labels, name) ? labels[name] : undefined;

/**
 * Returns the label keys for the result of a fight: its outcome, and the way in which it ended if that
 * is known. The list is empty if the outcome is unknown.
 */
export function getFightResult({ outcome, winMethod }: PastFight): string[] {
  const result = findLabel(FightOutcomeLabel, outcome);
  const method = findLabel(WinMethodLabel, winMethod);
  return result ? [result, ...(method ? [method] : [])] : [];
}

export function getHeightInFeet(height: number): string {
  const inches = Math.round(height);
  return `${Math.floor(inches / 12)}' ${inches % 12}"`;
}

/** Formats a measurement, or returns undefined for 0, which means that the value is unknown. */
const formatMeasurement = (value: number | undefined, format: (value: number) => string) =>
  value ? format(value) : undefined;

const formatDate = ({ date }: PastFight) => (Array.isArray(date) ? date.join('-') : date);

/** Returns the name of the opponent with a shortened first name, such as "M Vinge". */
const formatOpponent = ({ opponent }: PastFight) =>
  [opponent?.firstName?.[0], opponent?.lastName].filter(Boolean).join(' ');

/**
 * Converts the data of a fighter to the texts and numbers that are displayed when two fighters are
 * compared.
 */
export function transformFighterStats(fighter: FighterProfileRecord) {
  const { wins, losses, draws, records } = fighter;
  const lastFight = fighter.fights?.[0] ?? {};
  const findPhoto = (mediaType: string) =>
    fighter.fighterGallery?.find((entry) => entry.mediaType === mediaType)?.imgUrl;
  return {
    externalId: fighter.externalSource?.id,
    photos: { red: findPhoto('RED_CORNER'), blue: findPhoto('BLUE_CORNER') },
    firstName: fighter.firstName,
    lastName: fighter.lastName,
    record: [wins, losses, draws].map((count) => count ?? 0).join('-'),
    streak: (records?.winsStreak ?? 0) < MIN_STREAK ? undefined : records?.winsStreak,
    date: formatDate(lastFight),
    result: getFightResult(lastFight),
    opponent: formatOpponent(lastFight),
    age: fighter.age,
    weight: formatMeasurement(fighter.weight, (pounds) => `${pounds} lbs`),
    height: formatMeasurement(fighter.height, getHeightInFeet),
    reach: formatMeasurement(fighter.armReach, (inches) => `${inches}"`),
    winsByKo: records?.winsByKo,
    sigStrikes: fighter.significantStrikes?.landedPerMin,
    winsBySub: records?.winsBySubmission,
    takedowns: fighter.grappling?.takedownAvg,
  };
}

export type FighterStatsModel = ReturnType<typeof transformFighterStats>;
