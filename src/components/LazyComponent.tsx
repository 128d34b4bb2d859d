import { type ComponentType, type ReactNode, useReducer, useSyncExternalStore } from 'react';
import { CrashBoundary } from '../focus/CrashBoundary';
import { createListeners } from '../platform/listeners';

type Loader<Props> = () => Promise<{ default: ComponentType<Props> }>;

interface Attempt<Props> {
  number: number;
  component?: ComponentType<Props>;
  failure?: { error: unknown };
  onEnd(listener: () => void): () => void;
}

interface Unit<Props> {
  load: Loader<Props>;
  whenFailed: (retry: () => void, props: Props) => ReactNode;
  attempt?: Attempt<Props>;
}

/** The attempt that runs or has succeeded; after a failure it is a new one. */
function attemptOf<Props>(unit: Unit<Props>): Attempt<Props> {
  if (unit.attempt && !unit.attempt.failure) return unit.attempt;
  const ends = createListeners<void>();
  const attempt: Attempt<Props> = { number: (unit.attempt?.number ?? 0) + 1, onEnd: ends.add };
  unit.attempt = attempt;
  unit
    .load()
    .then(
      (loaded) => {
        attempt.component = loaded.default;
      },
      (error) => {
        attempt.failure = { error };
      },
    )
    .then(ends.notify);
  return attempt;
}

interface Drawn<Props, From> {
  from: From;
  props: Props;
}

function Loaded<Props extends object>({ from, props }: Drawn<Props, Attempt<Props>>) {
  const current = () => from.component ?? from.failure;
  useSyncExternalStore(from.onEnd, current, current);
  const { component: Component, failure } = from;
  if (failure) throw failure.error;
  return Component ? <Component {...props} /> : null;
}

function Lazy<Props extends object>({ from, props }: Drawn<Props, Unit<Props>>) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const attempt = attemptOf(from);
  return (
    // A boundary stays failed, so each attempt has its own.
    <CrashBoundary key={attempt.number} fallback={() => from.whenFailed(redraw, props)}>
      <Loaded from={attempt} props={props} />
    </CrashBoundary>
  );
}

/**
 * A component whose unit is loaded when it is first drawn; nothing is shown until then. After a
 * failure the next drawing loads anew, and `whenFailed` can offer one. React's own way would hold
 * back what has arrived for up to 300 ms.
 */
export function LazyComponent<Props extends object>(
  load: Loader<Props>,
  whenFailed: Unit<Props>['whenFailed'] = () => null,
) {
  const unit: Unit<Props> = { load, whenFailed };
  return (props: Props) => <Lazy from={unit} props={props} />;
}
