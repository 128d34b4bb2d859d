import { applyMiddleware, legacy_createStore } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';
import { $tokens } from '../../../foundation/tokens';
import { type AppAction, creators } from './actions';
import { combineSagas, every, latest } from './workflows';

interface Request {
  fail?: 'request' | 'callback' | 'reducer';
  text?: string;
  answer?: Promise<string>;
}

const action = creators('Notes');
const request = action<Request>('FETCH_REQUEST');
const searchRequest = action<Request>('SEARCH_REQUEST');
const listRequest = action<Request>('LIST_REQUEST');
const pageRequest = action<Request>('PAGE_REQUEST');
const success = action<string>('FETCH_SUCCESS');
const failure = action('FETCH_FAILURE');

const steps = {
  request: async ({ fail, text = '', answer }: Request) => {
    if (fail === 'request') throw new Error('rejected');
    return answer ?? text;
  },
  success,
  failure: () => failure(),
  onSuccess: ({ fail }: Request) => {
    if (fail === 'callback') throw new Error('The callback failed');
    notifications.push('done');
  },
  onFailure: () => void notifications.push('failed'),
};

let sent: AppAction[];
let notifications: string[];
let dispatch: (action: AppAction) => unknown;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const runner = createSagaMiddleware();
  sent = [];
  notifications = [];
  const store = legacy_createStore((state = {}, { type, payload }: AppAction) => {
    if (payload === 'broken') throw new Error('A reducer failed');
    if (!type.startsWith('@@')) sent.push({ type, payload });
    return state;
  }, applyMiddleware(runner));
  const reading = { ...steps, subject: () => 'notes' };
  runner.run(
    combineSagas([
      every(request, steps),
      latest(searchRequest, steps),
      every(listRequest, reading),
      every(pageRequest, { ...reading, isNextPage: true }),
    ]),
  );
  dispatch = store.dispatch;
});

const settled = () => new Promise((resolve) => setTimeout(resolve));
const outcomes = () => sent.map(({ type }) => type).filter((type) => !type.endsWith('REQUEST'));

test.each<[string, Request, string[]]>([
  ['a response', { text: 'milk' }, [success.type]],
  ['a rejected request', { fail: 'request' }, [failure.type]],
  ['a callback that throws', { fail: 'callback' }, [success.type, failure.type]],
  ['a reducer that throws', { text: 'broken' }, [failure.type]],
])('%s leads to the right actions, and later requests still work', async (_, payload, expected) => {
  dispatch(request(payload));
  await settled();
  expect(outcomes()).toEqual(expected);

  dispatch(request({ text: 'bread' }));
  dispatch(searchRequest({ text: 'butter' }));
  await settled();
  expect(outcomes()).toEqual([...expected, success.type, success.type]);
});

test('`latest` drops the responses of all but the newest request', async () => {
  const slow = new Promise<string>((resolve) => setTimeout(resolve, 5, 'old'));
  dispatch(searchRequest({ answer: slow }));
  dispatch(searchRequest({ text: 'new' }));
  await slow;
  await settled();
  expect(sent.filter(({ type }) => type === success.type)).toEqual([
    { type: success.type, payload: 'new' },
  ]);
});

test.each([
  ['is notified of the outcome', 0, ['failed', 'done', 'failed']],
  ['is not notified after the session has changed', 1, []],
])('the caller %s', async (_, ended, expected) => {
  const never = new Promise<string>(() => {});
  dispatch(searchRequest({ answer: never }));
  dispatch(request({ text: 'milk' }));
  dispatch(request({ fail: 'request' }));
  $tokens.session += ended;
  // Cancel the first search request by sending another one.
  dispatch(searchRequest({ answer: never }));
  await settled();
  expect(notifications).toEqual(expected);
});

const [list, page, write] = [listRequest, pageRequest, request];

test.each([
  ['a response that arrives after a newer one', [list, list], ['1', '0'], ['1']],
  ['a response that arrives before a newer one', [list, list], ['0', '1'], ['1']],
  ['a failure after a newer response', [list, list], ['1', '0 fails'], ['1']],
  ['a failure before a newer response', [list, list], ['0 fails', '1'], ['1']],
  [
    'the only successful response of several',
    [list, list, list],
    ['0', '2 fails', '1 fails'],
    [undefined, undefined, '0'],
  ],
  [
    'a further page of a list that was reloaded meanwhile',
    [list, page, list],
    ['2', '0', '1'],
    ['2'],
  ],
  ['further pages of the current list', [list, page, page], ['0', '2', '1'], ['0', '2', '1']],
  ['responses to changes', [write, write], ['1', '0'], ['1', '0']],
])(
  'only outdated responses are ignored, and each caller is notified: %s',
  async (_, requests, arrivals, expected) => {
    const pending = requests.map((create) => {
      const settle: Partial<Record<'resolve' | 'reject', (value: string) => void>> = {};
      const answer = new Promise<string>((resolve, reject) =>
        Object.assign(settle, { resolve, reject }),
      );
      dispatch(create({ answer }));
      return settle;
    });
    for (const arrival of arrivals) {
      const [index = '', hasFailed] = arrival.split(' ');
      pending[Number(index)]?.[hasFailed ? 'reject' : 'resolve']?.(index);
      await settled();
    }
    const outcomes = sent.filter(({ type }) => !type.endsWith('REQUEST'));
    expect(outcomes.map(({ payload }) => payload)).toEqual(expected);
    expect(notifications).toHaveLength(requests.length);
  },
);
