import type { Failure } from './failures';

export interface AppAction<Payload = unknown> {
  type: string;
  payload?: Payload;
}

/** What somebody adds to a request who only wants to know whether it was done, or why not. */
export interface WithCallback {
  callback?: (isDone: boolean, failure?: Failure) => void;
}

/** Without a second argument the action has no payload at all; one that is given stays. */
export function createAction<Payload>(
  type: string,
  ...given: [payload?: Payload]
): AppAction<Payload> {
  return given.length ? { type, payload: given[0] as Payload } : { type };
}

/**
 * Makes the actions of one type; the type itself can be read from it. One that takes no payload
 * cannot stand where a payload would be handed to it.
 */
export type Creator<Payload> = { readonly type: string } & (undefined extends Payload
  ? (payload?: Payload) => AppAction<Payload>
  : (payload: Payload) => AppAction<Payload>);

/** `creators('Reminders')<{ day: string }>('FETCH_REQUEST')` makes "[Reminders] FETCH_REQUEST". */
export const creators =
  (slice: string) =>
  <Payload = undefined>(name: string): Creator<Payload> => {
    const type = `[${slice}] ${name}`;
    const create = (...payload: [payload?: Payload]) => createAction(type, ...payload);
    return Object.assign(create, { type }) as unknown as Creator<Payload>;
  };
