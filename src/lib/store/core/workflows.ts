import type { Saga } from 'redux-saga';
import { all, call, cancelled, put, select, takeEvery, takeLatest } from 'redux-saga/effects';
import { $tokens } from '../../../foundation/tokens';
import type { AppState } from '../slices';
import type { AppAction, Creator, WithCallback } from './actions';
import { failureOf } from './failures';

type Next = AppAction | AppAction[] | undefined;

/** What is special about one request: the rest is the same for all. */
export interface Steps<Payload, Answer> {
  /** Names the request in the debug line of a failure, as "menu:saga:handleFetchMenusRequest". */
  name?: string;
  request: (payload: Payload, state: AppState) => Answer | Promise<Answer>;
  /**
   * Names what the request reads, such as "section home". An answer or a failure is ignored once a newer
   * request for the same subject was answered, and waits while one is pending. Requests that write have
   * no subject: each of them counts.
   */
  subject?: (payload: Payload) => string;
  /**
   * Whether the request reads a further page of its subject. It makes no other request obsolete, and is
   * itself ignored only if the list was reloaded since.
   */
  isNextPage?: boolean;
  /** What follows the answer. The state is that of this moment, not the one that `request` was given. */
  success: (answer: Awaited<Answer>, payload: Payload, state: AppState) => Next;
  failure?: (error: unknown, payload: Payload) => Next;
  /** Tells whoever asked, in the same session. What it throws makes the request a failed one. */
  onSuccess?: (payload: Payload, answer: Awaited<Answer>) => void;
  onFailure?: (payload: Payload, error: unknown) => void;
}

/** Handles one action; it may also be run as a step of another workflow. */
export type Handler<Payload> = (action: { payload: Payload }) => Generator;

const listOf = (next: Next) => (next ? [next].flat() : []);

/** A request that reads a subject from its beginning. */
interface Reading {
  /** The next request for the same subject. */
  newer?: Reading;
  /** Resolves when the request has ended, with whether it was answered. */
  isAnswered: Promise<boolean>;
  end: (isAnswered: boolean) => void;
}

/** The newest request for each subject. */
const newest = new Map<string, Reading>();

function beginReading(subject: string): Reading {
  let end: Reading['end'] = () => {};
  const isAnswered = new Promise<boolean>((resolve) => {
    end = resolve;
  });
  const reading = { isAnswered, end };
  const last = newest.get(subject);
  if (last) last.newer = reading;
  newest.set(subject, reading);
  return reading;
}

/** Waits for the newer requests for the same subject until one is answered or all have failed. */
const isOvertaken = ({ newer }: Reading): boolean | Promise<boolean> =>
  newer ? newer.isAnswered.then((isAnswered) => isAnswered || isOvertaken(newer)) : false;

/** Asks, and answers with what follows success or failure. */
export const workflow = <Payload, Answer>(steps: Steps<Payload, Answer>): Handler<Payload> =>
  function* ({ payload }) {
    const state: AppState = yield select();
    const { session } = $tokens;
    let isTold = false;
    function tell(outcome: () => void) {
      // When the session has ended meanwhile, there is nobody left to answer.
      const isAwaited = !isTold && session === $tokens.session;
      isTold = true;
      return isAwaited ? outcome() : undefined;
    }
    const subject = steps.subject?.(payload);
    const own = subject && !steps.isNextPage ? beginReading(subject) : undefined;
    // A further page belongs to the list as it was last requested.
    const reading = own ?? newest.get(subject ?? '');
    const isIgnored = () => reading && isOvertaken(reading);
    try {
      const answer: Awaited<Answer> = yield call(steps.request, payload, state);
      if (!(yield call(isIgnored))) {
        const now: AppState = yield select();
        for (const action of listOf(steps.success(answer, payload, now))) yield put(action);
      }
      own?.end(true);
      yield call(tell, () => steps.onSuccess?.(payload, answer));
    } catch (error) {
      if (steps.name) console.debug(`>>>ktx-tessel:${steps.name}:err`, error);
      if (!(yield call(isIgnored))) {
        for (const action of listOf(steps.failure?.(error, payload))) yield put(action);
      }
      yield call(tell, () => steps.onFailure?.(payload, error));
    } finally {
      own?.end(false);
      const isAbandoned: boolean = yield cancelled();
      const error = new Error('The request was abandoned');
      // Whoever asked may still wait.
      if (isAbandoned) tell(() => steps.onFailure?.(payload, error));
    }
  };

/** One that fails without having met it ends alone: otherwise every workflow would end with it. */
const guarded = <Payload>(handle: Handler<Payload>): Handler<Payload> =>
  function* (action) {
    try {
      yield* handle(action);
    } catch (error) {
      console.error('A workflow failed', error);
    }
  };

type Work<Payload, Answer> = Steps<Payload, Answer> | Handler<Payload>;

const watcher =
  (take: typeof takeEvery | typeof takeLatest) =>
  <Payload, Answer>({ type }: Creator<Payload>, work: Work<Payload, Answer>): Saga =>
    function* () {
      const handle = guarded(typeof work === 'function' ? work : workflow(work));
      yield take(type, handle as unknown as (action: AppAction) => Generator);
    };

/** Runs for every action of the type, side by side. */
export const every = watcher(takeEvery);

/** A newer action of the type abandons the run before it, whose answer is dropped. */
export const latest = watcher(takeLatest);

/** One workflow that runs all of these. */
export const combineSagas = (workflows: Saga[]): Saga =>
  function* () {
    yield all(workflows.map((one) => call(one)));
  };

/** For requests of an `WithCallback`. */
export const reportOutcome = {
  onSuccess: (asker?: WithCallback) => asker?.callback?.(true),
  onFailure: (asker: WithCallback | undefined, error: unknown) =>
    asker?.callback?.(false, failureOf(error)),
};
