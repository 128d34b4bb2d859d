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

function createReceiver(listener?: (id: number) => boolean) {
  const dispatch = vi.fn();
  const receive = (message: unknown) =>
    onLiveMessageReceived({ channel: 'live', message }, dispatch, listener);
  return { receive, types: () => dispatch.mock.calls.map(([{ type }]) => type), dispatch };
}
const { addEvent, removeEvent } = LiveEventActions;

test('an event is added ten seconds after its start, and removed at once', () => {
  const { receive, types } = createReceiver();
  receive({ id: 1, live: true });
  vi.advanceTimersByTime(9999);
  expect(types()).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(types()).toEqual([addEvent.type]);
  receive(JSON.stringify({ id: 1, live: false }));
  vi.advanceTimersByTime(0);
  expect(types()).toEqual([addEvent.type, removeEvent.type]);
});

test('an event that ends before it was added is added and then removed', () => {
  const { receive, types } = createReceiver();
  receive({ id: 1, live: true });
  receive({ id: 2, live: true });
  receive({ id: 1, live: true });
  receive({ id: 1, live: false });
  vi.advanceTimersByTime(0);
  expect(types()).toEqual([addEvent.type, removeEvent.type]);
  vi.runAllTimers();
  expect(types()).toEqual([addEvent.type, removeEvent.type, addEvent.type]);
});

test('the listener is called when the event is added, not when its message arrives', () => {
  let shown = 1;
  const { receive, dispatch } = createReceiver((id) => id === shown);
  const content = { id: 2, live: true, title: 'Derby' };
  receive(content);
  shown = 2;
  vi.runAllTimers();
  expect(dispatch.mock.lastCall).toEqual([addEvent({ content, shouldUpdateContent: true })]);
});

test.each([
  ['invalid JSON', '{"id": 1,'],
  ['no content', null],
  ['no id', { live: true }],
  ['no live state', { id: 1 }],
])('a message with %s is logged and changes nothing', (_, message) => {
  const consoleError = vi.spyOn(console, 'error').mockReturnValue();
  const { receive, types } = createReceiver();
  receive(message);
  vi.runAllTimers();
  expect(types()).toEqual([]);
  expect(consoleError).toHaveBeenCalledOnce();
});
