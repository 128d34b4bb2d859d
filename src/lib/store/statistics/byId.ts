import type { creators } from '../core/actions';

type ActionOf = ReturnType<typeof creators>;

/** Creates the actions that request the statistics of a game or a tournament by its id. */
export const fetchById = (action: ActionOf) => ({
  fetchById: action<unknown>('FETCH_BY_ID_REQUEST'),
  fetchByIdSuccess: action<unknown>('FETCH_BY_ID_SUCCESS'),
  fetchByIdFailure: action('FETCH_BY_ID_FAILURE'),
});

export const fetchNextById = (action: ActionOf) => ({
  fetchNextById: action<unknown>('FETCH_NEXT_BY_ID_REQUEST'),
  fetchNextByIdSuccess: action<unknown>('FETCH_NEXT_BY_ID_SUCCESS'),
  fetchNextByIdFailure: action('FETCH_NEXT_BY_ID_FAILURE'),
});
