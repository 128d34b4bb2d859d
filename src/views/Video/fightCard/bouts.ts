import type { SubEvent } from '../../../lib/store/content/model';
import type { FighterStatsModel } from '../../../lib/store/fighterProfile/fighterStats';

/** The places of the two corners among the participants of a bout. */
export const corners = { red: 0, blue: 1 } as const;

export type FightCorner = keyof typeof corners;

/** Who is missing has not been told of. */
export type Fighters = Partial<Record<FightCorner, FighterStatsModel>>;

export const participantOf = ({ details }: SubEvent, corner: FightCorner) =>
  details?.participants?.[corners[corner]] ?? undefined;

/** The statistics provider's own id: "701" for "fm701". */
export const getFighterId = (subEvent: SubEvent, corner: FightCorner): string | undefined =>
  participantOf(subEvent, corner)?.fighterId?.replace('fm', '') || undefined;

/** The provider tells of two fighters or of nobody. */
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
