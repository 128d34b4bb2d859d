import type { Id } from '../content/model';

/** A fighter as the service passes on what the statistics provider knows; any part may be missing. */
export interface FighterProfileRecord {
  fighterID?: Id;
  /** The provider's own id. */
  externalSource?: { id?: Id };
  firstName?: string;
  lastName?: string;
  wins?: number;
  losses?: number;
  draws?: number;
  age?: number;
  /** In pounds. */
  weight?: number;
  /** In inches, like the reach. */
  height?: number;
  armReach?: number;
  fighterGallery?: { mediaType?: string; imgUrl?: string }[] | null;
  /** The last one first. */
  fights?: PastFight[] | null;
  records?: { winsStreak?: number; winsByKo?: number; winsBySubmission?: number } | null;
  significantStrikes?: { landedPerMin?: number } | null;
  grappling?: { takedownAvg?: number } | null;
}

export interface PastFight {
  /** A text, or year, month and day. */
  date?: string | (string | number)[];
  outcome?: string;
  winMethod?: string;
  opponent?: { firstName?: string; lastName?: string } | null;
}

/** The keys of the texts for how a fight went. */
export const FightOutcomeLabel: Record<string, string> = {
  WIN: 'win',
  LOSS: 'loss',
  DRAW: 'draw',
  NO_CONTEST: 'noContest',
};

/** And for how it came to that. */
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
