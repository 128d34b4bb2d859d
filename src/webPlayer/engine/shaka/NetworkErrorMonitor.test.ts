/*
 * Sends a series of events to a `NetworkErrorMonitor` and counts its reports. In the series, an
 * object is the detail of an error, and undefined stands for a loaded segment.
 */
import { expect, test } from 'vitest';
import type { Engine } from './engine';
import { NetworkErrorMonitor } from './NetworkErrorMonitor';
import { ShakaEvents } from './ShakaEvents';

const rejected = { severity: 1, category: 1, code: 1001 };
const unanswered = { ...rejected, code: 1002 };
const other = { ...rejected, code: 3016 };

const times = (count: number, detail?: object) => Array<typeof detail>(count).fill(detail);

// The fifth error with the same code causes a report and clears the counts. Nine errors therefore
// give one report with four left over, and ten give two.
test.each([
  ['four errors are ignored', times(4, rejected), 0],
  ['five errors in a row are reported once', times(9, rejected), 1],
  ['after a report, the count starts again', times(10, rejected), 2],
  [
    'a loaded segment resets the count',
    [...times(4, rejected), undefined, ...times(4, rejected)],
    0,
  ],
  ['each error code has its own count', [...times(4, rejected), ...times(4, unanswered)], 0],
  ['other errors are ignored', times(5, other), 0],
])('%s', (_, events, expected) => {
  // A plain `EventTarget` is enough, as the monitor just listens. Its listeners run during
  // `dispatchEvent`, so the count is final after the loop.
  const engine = new EventTarget();
  const monitor = new NetworkErrorMonitor(engine as Engine);
  let reports = 0;
  monitor.onSustainedNetworkError.subscribe(() => reports++);
  for (const detail of events) {
    const type = detail ? ShakaEvents.ERROR : ShakaEvents.SEGMENT_APPENDED;
    engine.dispatchEvent(new CustomEvent(type, { detail }));
  }
  expect(reports).toBe(expected);
});
