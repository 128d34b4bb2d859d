import { expect, test } from 'vitest';
import type { Engine } from './engine';
import { NetworkErrorMonitor } from './NetworkErrorMonitor';
import { ShakaEvents } from './ShakaEvents';

const refused = { severity: 1, category: 1, code: 1001 };
const unanswered = { ...refused, code: 1002 };
const other = { ...refused, code: 3016 };

const times = (count: number, detail?: object) => Array<typeof detail>(count).fill(detail);

test.each([
  ['four failures may pass', times(4, refused), 0],
  ['five in a row are told once', times(9, refused), 1],
  ['after that, the count begins anew', times(10, refused), 2],
  ['a part that came ends the row', [...times(4, refused), undefined, ...times(4, refused)], 0],
  ['each kind has a row of its own', [...times(4, refused), ...times(4, unanswered)], 0],
  ['what is no matter of the network does not count', times(5, other), 0],
])('%s', (_, events, expected) => {
  const engine = new EventTarget();
  const monitor = new NetworkErrorMonitor(engine as Engine);
  let told = 0;
  monitor.onSustainedNetworkError.subscribe(() => told++);
  for (const detail of events) {
    const type = detail ? ShakaEvents.ERROR : ShakaEvents.SEGMENT_APPENDED;
    engine.dispatchEvent(new CustomEvent(type, { detail }));
  }
  expect(told).toBe(expected);
});
