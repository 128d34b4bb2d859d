import type { AppAction, Creator } from './actions';

// Use NoInfer, so that TypeScript infers the type of the state from the initial state of the slice and
// not from the return value of a rule.
type Change<State, Payload> = (state: State, payload: Payload) => NoInfer<State>;

export interface Rule<State> {
  type: string;
  change: Change<State, unknown>;
}

/**
 * Defines how the state changes after actions of one type. `change` must return a new state and leave
 * the old one unmodified.
 */
export const on = <State, Payload>(
  { type }: Creator<Payload>,
  change: Change<State, Payload>,
): Rule<State> => ({ type, change: change as Change<State, unknown> });

/**
 * Returns a function like `on`, but with a fixed type of the state. Use it for reducer rules that are
 * defined outside `reducerOf`, where TypeScript can't infer this type.
 */
export const rulesFor =
  <State>() =>
  <Payload>(creator: Creator<Payload>, change: Change<State, Payload>) =>
    on<State, Payload>(creator, change);

/**
 * Creates the reducer of a slice from its rules. The reducer returns the same state object for actions
 * without a rule.
 */
export function reducerOf<State>(initialState: State, ...rules: Rule<State>[]) {
  const changes = new Map(rules.map(({ type, change }) => [type, change]));
  return (state: State = initialState, { type, payload }: AppAction): State => {
    const change = changes.get(type);
    return change ? change(state, payload) : state;
  };
}
