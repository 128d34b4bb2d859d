import type { AppAction, Creator } from './actions';

// The slice says what its state is; what one rule gives back must not narrow it.
type Change<State, Payload> = (state: State, payload: Payload) => NoInfer<State>;

export interface Rule<State> {
  type: string;
  change: Change<State, unknown>;
}

/** What one action changes. The state is never changed in place. */
export const on = <State, Payload>(
  { type }: Creator<Payload>,
  change: Change<State, Payload>,
): Rule<State> => ({ type, change: change as Change<State, unknown> });

/** `on` for rules that are written apart from their reducer, and so cannot learn its state there. */
export const rulesFor =
  <State>() =>
  <Payload>(creator: Creator<Payload>, change: Change<State, Payload>) =>
    on<State, Payload>(creator, change);

/** A slice's reducer: other actions give back the held state itself. */
export function reducerOf<State>(initialState: State, ...rules: Rule<State>[]) {
  const changes = new Map(rules.map(({ type, change }) => [type, change]));
  return (state: State = initialState, { type, payload }: AppAction): State => {
    const change = changes.get(type);
    return change ? change(state, payload) : state;
  };
}
