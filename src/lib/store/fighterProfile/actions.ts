import { creators } from '../core/actions';
import type { FighterProfileRecord } from './model';

const action = creators('Fighter Profiles');
export const FighterProfileActions = {
  empty: action('EMPTY'),
  fetch: action<{
    fighterId1: number | string;
    fighterId2: number | string;
    /**
     * Whether the ids are those of the statistics provider. By default, they are those of the service.
     */
    withExternalIds?: boolean;
  }>('FETCH_REQUEST'),
  /** The payload is undefined if the request failed or the service has no profiles. */
  fetchSuccess: action<FighterProfileRecord[] | undefined>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
};
