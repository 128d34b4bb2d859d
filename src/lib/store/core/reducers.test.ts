import { expect, test } from 'vitest';
import { createAction, creators } from './actions';
import { on, reducerOf } from './reducers';

const action = creators('Reminders');
const add = action<string>('ADD');
const clear = action('CLEAR');
const reminders = reducerOf<string[]>(
  [],
  on(add, (held, text) => [...held, text]),
  on(clear, () => []),
);

test('an action carries a payload only when one was given, even an empty one', () => {
  expect(createAction('[Any] THING')).toStrictEqual({ type: '[Any] THING' });
  expect(createAction('[Any] THING', undefined)).toStrictEqual({
    type: '[Any] THING',
    payload: undefined,
  });
  expect(add('milk')).toStrictEqual({ type: '[Reminders] ADD', payload: 'milk' });
});

test('a reducer handles its own actions and returns the same state for all others', () => {
  const held = reminders(undefined, add('milk'));
  expect(held).toEqual(['milk']);
  expect(reminders(held, { type: '[Other] ADD' })).toBe(held);
  expect(reminders(held, clear())).toEqual([]);
});
