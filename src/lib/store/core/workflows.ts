import type { Saga } from 'redux-saga';
import { all, call, cancelled, put, select, takeEvery, takeLatest } from 'redux-saga/effects';
import { $tokens } from '../../../foundation/tokens';
import type { AppState } from '../slices';
import type { AppAction, Creator, WithCallback } from './actions';
import { failureOf } from './failures';
import { trackChanges } from './recentChanges';

type Next = AppAction | AppAction[] | undefined;

/**
 * Describes a request to the service and the actions that follow it. `workflow` turns it into a saga.
 */
export interface Steps<Payload, Answer> {
  /** Name of the request in debug logs of failures, such as "menu:saga:handleFetchMenusRequest". */
  name?: string;
  request: (payload: Payload, state: AppState) => Answer | Promise<Answer>;
  /**
   * Returns a name for the requested data, such as "section home". If a newer request for the same data
   * succeeds, the outcome of the older one is ignored. Leave `subject` out for requests that change
   * data.
   */
  subject?: (payload: Payload) => string;
  /**
   * Whether the request loads a further page of a list. Its outcome is ignored if the list has been
   * reloaded since the request was sent.
   */
  isNextPage?: boolean;
  /**
   * Whether the response doesn't fit the stored data any more, because the data has changed since the
   * request. The request is then sent again, and only the second outcome is reported. A further page is
   * ignored instead.
   */
  isOutdated?: (payload: Payload, before: AppState, now: AppState) => boolean;
  /**
   * Returns the actions to dispatch after a response. `state` is the state at the time of the response,
   * and `before` the state at the time of the request.
   */
  success: (answer: Awaited<Answer>, payload: Payload, state: AppState, before: AppState) => Next;
  failure?: (error: unknown, payload: Payload) => Next;
  /** Called after a response, unless the session has changed since the request. */
  onSuccess?: (payload: Payload, answer: Awaited<Answer>) => void;
  onFailure?: (payload: Payload, error: unknown) => void;
}

/**
 * A generator function that handles one action. Other sagas can also call this function as one of their
 * steps.
 */
export type Handler<Payload> = (action: { type: string; payload: Payload }) => Generator;

const toList = (next: Next) => (next ? [next].flat() : []);

/** A request that reads data, such as the rows of a section. */
interface ReadRequest {
  /** The next request for the same data, if there is one. */
  newer?: ReadRequest;
  /** Resolves when the request has ended: with true after a success, otherwise with false. */
  isAnswered: Promise<boolean>;
  end: (isAnswered: boolean) => void;
}

/** The latest request for each `subject`, such as "section home". */
const latestReads = new Map<string, ReadRequest>();

function registerRead(subject: string): ReadRequest {
  let end: ReadRequest['end'] = () => {};
  const isAnswered = new Promise<boolean>((resolve) => {
    end = resolve;
  });
  const read = { isAnswered, end };
  const last = latestReads.get(subject);
  if (last) last.newer = read;
  latestReads.set(subject, read);
  return read;
}

/**
 * Whether a newer request for the same data has succeeded. Waits for newer requests that are pending.
 */
const isSuperseded = ({ newer }: ReadRequest): boolean | Promise<boolean> =>
  newer ? newer.isAnswered.then((isAnswered) => isAnswered || isSuperseded(newer)) : false;

/** Creates a saga that sends a request and dispatches the actions for its success or failure. */
export const workflow = <Payload, Answer>(steps: Steps<Payload, Answer>): Handler<Payload> =>
  function* (action) {
    const { payload } = action;
    const state: AppState = yield select();
    const { session } = $tokens;
    let isNotified = false;
    function notifyOnce(outcome: () => void) {
      // Notify the caller only once, and not after the session has changed: the next viewer mustn't see
      // the outcome.
      const shouldNotify = !isNotified && session === $tokens.session;
      isNotified = true;
      return shouldNotify ? outcome() : undefined;
    }
    const subject = steps.subject?.(payload);
    const ownRead = subject && !steps.isNextPage ? registerRead(subject) : undefined;
    // Link a further page to the latest request for the first page of its list: if the list is reloaded
    // meanwhile, the further page is ignored.
    const read = ownRead ?? latestReads.get(subject ?? '');
    const isIgnored = () => read && isSuperseded(read);
    const withLaterChanges = trackChanges();
    try {
      const answer: Awaited<Answer> = yield call(steps.request, payload, state);
      if (!(yield call(isIgnored))) {
        const now: AppState = yield select();
        if (!steps.isOutdated?.(payload, state, now)) {
          // The viewer may have changed something since the response arrived: it may consist of several
          // ones, or have waited for a newer request.
          const latest = withLaterChanges(answer);
          for (const next of toList(steps.success(latest, payload, now, state))) yield put(next);
        } else if (!steps.isNextPage) {
          // Let the repeated request notify the caller.
          isNotified = true;
          yield put(action);
        }
      }
      ownRead?.end(true);
      yield call(notifyOnce, () => steps.onSuccess?.(payload, answer));
    } catch (error) {
      if (steps.name) console.debug(`>>>ktx-tessel:${steps.name}:err`, error);
      if (!(yield call(isIgnored))) {
        for (const next of toList(steps.failure?.(error, payload))) yield put(next);
      }
      yield call(notifyOnce, () => steps.onFailure?.(payload, error));
    } finally {
      ownRead?.end(false);
      const isCancelled: boolean = yield cancelled();
      const error = new Error('The request was cancelled');
      // Also notify the caller of a cancelled request, because the caller may still be waiting.
      if (isCancelled) notifyOnce(() => steps.onFailure?.(payload, error));
    }
  };

/** Catches and logs the errors of a handler. An uncaught error would also stop other sagas. */
const withErrorLog = <Payload>(handle: Handler<Payload>): Handler<Payload> =>
  function* (action) {
    try {
      yield* handle(action);
    } catch (error) {
      console.error('A saga failed', error);
    }
  };

type StepsOrHandler<Payload, Answer> = Steps<Payload, Answer> | Handler<Payload>;

const watcher =
  (take: typeof takeEvery | typeof takeLatest) =>
  <Payload, Answer>(
    { type }: Creator<Payload>,
    stepsOrHandler: StepsOrHandler<Payload, Answer>,
  ): Saga =>
    function* () {
      const handle = withErrorLog(
        typeof stepsOrHandler === 'function' ? stepsOrHandler : workflow(stepsOrHandler),
      );
      yield take(type, handle as unknown as (action: AppAction) => Generator);
    };

/** Handles every action of a type, several at the same time if necessary. */
export const every = watcher(takeEvery);

/**
 * Handles only the latest action of a type: each new action cancels the handling of the previous one,
 * whose response is dropped.
 */
export const latest = watcher(takeLatest);

/** Combines several sagas into one that runs them in parallel. */
export const combineSagas = (workflows: Saga[]): Saga =>
  function* () {
    yield all(workflows.map((one) => call(one)));
  };

/**
 * Reports the outcome of a request to the callback in the action's payload. Spread this object into the
 * steps of a workflow.
 */
export const reportOutcome = {
  onSuccess: (payload?: WithCallback) => payload?.callback?.(true),
  onFailure: (payload: WithCallback | undefined, error: unknown) =>
    payload?.callback?.(false, failureOf(error)),
};
