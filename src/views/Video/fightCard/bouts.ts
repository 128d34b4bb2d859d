import type { SubEvent } from '../../../lib/store/content/model';
import type { FighterStatsModel } from '../../../lib/store/fighterProfile/fighterStats';

/** Index of each corner's fighter in the list of participants. */
export const corners = { red: 0, blue: 1 } as const;

export type FightCorner = keyof typeof corners;

/** The statistics of the two fighters of a bout. Either may be missing. */
export type Fighters = Partial<Record<FightCorner, FighterStatsModel>>;

export const participantOf = ({ details }: SubEvent, corner: FightCorner) =>
  details?.participants?.[corners[corner]] ?? undefined;

/** Returns the fighter's id at the provider of the statistics: "701" for "fm701". */
export const getFighterId = (subEvent: SubEvent, corner: FightCorner): string | undefined =>
  participantOf(subEvent, corner)?.fighterId?.replace('fm', '') || undefined;

/**
 * Returns the ids of both fighters for a request for their statistics. Returns undefined if an id is
 * missing, because the request needs both.
 */
export function getFighterIds(subEvent: SubEvent) {
  const fighterId1 = getFighterId(subEvent, 'red');
  const fighterId2 = getFighterId(subEvent, 'blue');
  return fighterId1 && fighterId2 ? { fighterId1, fighterId2 } : undefined;
}

export function getFighterByCorner(
  fighters: FighterStatsModel[],
  subEvent: SubEvent,
  corner: FightCorner,
): FighterStatsModel | undefined {
  const id = getFighterId(subEvent, corner);
  return id ? fighters.find(({ externalId }) => String(externalId) === id) : undefined;
}
