import { creators } from '../core/actions';

/** What the statistics provider knows of a fighter, as the platform passes it on. */
export type FighterRecord = Record<string, unknown>;

const action = creators('Fighter Profiles');
export const FighterProfileActions = {
  empty: action('EMPTY'),
  fetch: action<{
    fighterId1: number | string;
    fighterId2: number | string;
    /** The ids are the provider's own. */
    withExternalIds?: boolean;
  }>('FETCH_REQUEST'),
  /** Without records when the platform has none to give. */
  fetchSuccess: action<FighterRecord[] | undefined>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
};
