import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LiveEventActions } from '../lib/store/liveEvent/actions';
import { onLiveMessageReceived } from './onLiveMessageReceived';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.runAllTimers();
  vi.useRealTimers();
});

function receiver(listener?: (id: number) => boolean) {
  const dispatch = vi.fn();
  const receive = (message: unknown) =>
    onLiveMessageReceived({ channel: 'live', message }, dispatch, listener);
  return { receive, types: () => dispatch.mock.calls.map(([{ type }]) => type), dispatch };
}
const { addEvent, removeEvent } = LiveEventActions;

test('an event is added ten seconds after its start, and removed at once', () => {
  const { receive, types } = receiver();
  receive({ id: 1, live: true });
  vi.advanceTimersByTime(9999);
  expect(types()).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(types()).toEqual([addEvent.type]);
  receive(JSON.stringify({ id: 1, live: false }));
  vi.advanceTimersByTime(0);
  expect(types()).toEqual([addEvent.type, removeEvent.type]);
});

test('an event that ends while its start waits is added first, and does not stay', () => {
  const { receive, types } = receiver();
  receive({ id: 1, live: true });
  receive({ id: 2, live: true });
  receive({ id: 1, live: true });
  receive({ id: 1, live: false });
  vi.advanceTimersByTime(0);
  expect(types()).toEqual([addEvent.type, removeEvent.type]);
  vi.runAllTimers();
  expect(types()).toEqual([addEvent.type, removeEvent.type, addEvent.type]);
});

test('the screen is asked when the event is added, not when its message comes', () => {
  let shown = 1;
  const { receive, dispatch } = receiver((id) => id === shown);
  const content = { id: 2, live: true, title: 'Derby' };
  receive(content);
  shown = 2;
  vi.runAllTimers();
  expect(dispatch.mock.lastCall).toEqual([addEvent({ content, shouldUpdateContent: true })]);
});

test.each([
  ['text that is no JSON', '{"id": 1,'],
  ['nothing', null],
  ['no id', { live: true }],
  ['no word on whether it is live', { id: 1 }],
])('a message with %s is reported and changes nothing', (_, message) => {
  const report = vi.spyOn(console, 'error').mockReturnValue();
  const { receive, types } = receiver();
  receive(message);
  vi.runAllTimers();
  expect(types()).toEqual([]);
  expect(report).toHaveBeenCalledOnce();
});
