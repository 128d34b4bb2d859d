import type { Failure } from './failures';

export interface AppAction<Payload = unknown> {
  type: string;
  payload?: Payload;
}

/** The payload of requests whose caller wants to know whether they succeeded, and if not, why. */
export interface WithCallback {
  callback?: (isDone: boolean, failure?: Failure) => void;
}

/**
 * Creates an action. Without a second argument, the action has no `payload` field. If undefined is
 * passed, the field exists and is undefined.
 */
export function createAction<Payload>(
  type: string,
  ...given: [payload?: Payload]
): AppAction<Payload> {
  return given.length ? { type, payload: given[0] as Payload } : { type };
}

/**
 * A function that creates actions of one type, which is also available as its property `type`. The
 * payload can be left out only if it may be undefined.
 */
export type Creator<Payload> = { readonly type: string } & (undefined extends Payload
  ? (payload?: Payload) => AppAction<Payload>
  : (payload: Payload) => AppAction<Payload>);

/**
 * Returns a function that makes action creators. For example,
 * `creators('Reminders')<{ day: string }>('FETCH_REQUEST')` creates actions of the type "[Reminders]
 * FETCH_REQUEST".
 */
export const creators =
  (slice: string) =>
  <Payload = undefined>(name: string): Creator<Payload> => {
    const type = `[${slice}] ${name}`;
    const create = (...payload: [payload?: Payload]) => createAction(type, ...payload);
    return Object.assign(create, { type }) as unknown as Creator<Payload>;
  };
