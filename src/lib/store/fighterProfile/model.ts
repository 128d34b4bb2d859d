import type { Id } from '../content/model';

/** A fighter, with data of a statistics provider. Every field may be missing. */
export interface FighterProfileRecord {
  fighterID?: Id;
  /** Identifies the fighter in the system of the statistics provider. */
  externalSource?: { id?: Id };
  firstName?: string;
  lastName?: string;
  wins?: number;
  losses?: number;
  draws?: number;
  age?: number;
  /** Weight in pounds. */
  weight?: number;
  /** `height` and `armReach` are in inches. */
  height?: number;
  armReach?: number;
  fighterGallery?: { mediaType?: string; imgUrl?: string }[] | null;
  /** Past fights, with the latest one first. */
  fights?: PastFight[] | null;
  records?: { winsStreak?: number; winsByKo?: number; winsBySubmission?: number } | null;
  significantStrikes?: { landedPerMin?: number } | null;
  grappling?: { takedownAvg?: number } | null;
}

export interface PastFight {
  /** The date as a text, or as a list of year, month and day. */
  date?: string | (string | number)[];
  outcome?: string;
  winMethod?: string;
  opponent?: { firstName?: string; lastName?: string } | null;
}

/** Label keys for the outcomes of fights. */
export const FightOutcomeLabel: Record<string, string> = {
  WIN: 'win',
  LOSS: 'loss',
  DRAW: 'draw',
  NO_CONTEST: 'noContest',
};

/** Label keys for the ways in which fights end. */
export const WinMethodLabel: Record<string, string> = {
  COULD_NOT_CONTINUE: 'couldNotContinue',
  DECISION: 'decision',
  DECISION_MAJORITY: 'decisionMajority',
  DECISION_SPLIT: 'decisionSplit',
  DECISION_UNANIMOUS: 'decisionUnanimous',
  DQ: 'disqualified',
  KO_TKO: 'koTko',
  OTHER: 'other',
  OVERTURNED: 'overturned',
  SUBMISSION: 'submission',
  TKO_STOPPAGE: 'tkoStoppage',
  UNKNOWN: 'unknown',
};
