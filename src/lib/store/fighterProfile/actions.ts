import { creators } from '../core/actions';
import type { FighterProfileRecord } from './model';

const action = creators('Fighter Profiles');
export const FighterProfileActions = {
  empty: action('EMPTY'),
  fetch: action<{
    fighterId1: number | string;
    fighterId2: number | string;
    /** The ids are the provider's own. */
    withExternalIds?: boolean;
  }>('FETCH_REQUEST'),
  /** Without records when the service has none to give. */
  fetchSuccess: action<FighterProfileRecord[] | undefined>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
};
