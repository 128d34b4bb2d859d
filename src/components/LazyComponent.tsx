import {
  type ComponentType,
  type ReactNode,
  useEffect,
  useReducer,
  useSyncExternalStore,
} from 'react';
import { CrashBoundary } from '../focus/CrashBoundary';
import { backoffDelay } from '../lib/store/core/paging';
import { onConnectivityChange } from '../platform/connectivity';
import { createListeners } from '../platform/listeners';

type Loader<Props> = () => Promise<{ default: ComponentType<Props> }>;

interface Attempt<Props> {
  number: number;
  component?: ComponentType<Props>;
  failure?: { error: unknown };
  onSettled(listener: () => void): () => void;
}

interface Options<Props> {
  /**
   * Returns what is displayed if loading fails. `retry` loads the component again. By default, the
   * component is loaded again after a delay, and `renderPending` says what is displayed until then.
   */
  renderFailure?: (retry: () => void, props: Props) => ReactNode;
  /** Returns what is rendered while the component is being loaded. By default, nothing is. */
  renderPending?: (props: Props) => ReactNode;
}

interface Source<Props> extends Options<Props> {
  load: Loader<Props>;
  attempt?: Attempt<Props>;
}

/**
 * Returns the pending or successful attempt to load a component. If the previous attempt has failed,
 * starts a new one.
 */
function getAttempt<Props>(source: Source<Props>): Attempt<Props> {
  if (source.attempt && !source.attempt.failure) return source.attempt;
  const settled = createListeners<void>();
  const attempt: Attempt<Props> = {
    number: (source.attempt?.number ?? 0) + 1,
    onSettled: settled.add,
  };
  source.attempt = attempt;
  source
    .load()
    .then(
      (loaded) => {
        attempt.component = loaded.default;
      },
      (error) => {
        attempt.failure = { error };
      },
    )
    .then(settled.notify);
  return attempt;
}

interface LoaderProps<Props, From> {
  from: From;
  props: Props;
}

function Loaded<Props extends object>({
  from,
  props,
  renderPending,
}: LoaderProps<Props, Attempt<Props>> & Pick<Options<Props>, 'renderPending'>) {
  const current = () => from.component ?? from.failure;
  useSyncExternalStore(from.onSettled, current, current);
  const { component: Component, failure } = from;
  if (failure) throw failure.error;
  return Component ? <Component {...props} /> : renderPending?.(props);
}

/** Retries after a delay or when the device is online again. */
function RetryLater({ failures, onRetry }: { failures: number; onRetry: () => void }) {
  useEffect(() => {
    const timer = setTimeout(onRetry, backoffDelay(failures));
    const unsubscribe = onConnectivityChange((isOnline) => isOnline && onRetry());
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [failures, onRetry]);
  return null;
}

function Lazy<Props extends object>({ from, props }: LoaderProps<Props, Source<Props>>) {
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  const attempt = getAttempt(from);
  const renderFailure = () =>
    from.renderFailure ? (
      from.renderFailure(rerender, props)
    ) : (
      <>
        {from.renderPending?.(props)}
        <RetryLater failures={attempt.number} onRetry={rerender} />
      </>
    );
  return (
    // Give each attempt to load the component its own error boundary: after an error, a boundary never
    // renders its children again.
    <CrashBoundary key={attempt.number} fallback={renderFailure}>
      <Loaded from={attempt} props={props} renderPending={from.renderPending} />
    </CrashBoundary>
  );
}

/**
 * Creates a component whose code is loaded when it is first rendered. With `React.lazy`, the component
 * could appear up to 300 ms after its code has loaded.
 */
export function LazyComponent<Props extends object>(load: Loader<Props>, options?: Options<Props>) {
  const source: Source<Props> = { ...options, load };
  return (props: Props) => <Lazy from={source} props={props} />;
}
