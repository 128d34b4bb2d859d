/*
 * Simulates many devices that wait for the same event and checks that their requests don't arrive
 * together. The code for the page is built as a string; it renders one component per device and
 * replaces the store's `dispatch` with a function that notes the time and answers `false`, so the
 * hooks keep asking. The test then moves a simulated clock through a minute and examines the times
 * by device and across all devices.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';

withTelevision();

const DEVICES = 50;

/** Run in the page. Renders the hook for each device, and returns the times of the requests by device. */
const startWaiting = (hook: 'useStart' | 'useStreams') => `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { useLiveFlag } = await import('/src/views/Video/useLiveFlag.ts');
  const { usePersistentRequest } = await import('/src/views/Video/usePersistentRequest.ts');
  const requests = Array.from({ length: ${DEVICES} }, () => []);
  createAppStore().dispatch = ({ payload: { id, callback } }) => {
    requests[id].push(Date.now());
    callback(false);
  };
  const startDate = Date.now() + 5000;
  const hooks = {
    useStart(id) {
      const options = { isAwaited: true, isOutdated: false, onUpdate() {}, onStart() {} };
      useLiveFlag({ id, type: 'LIVE', live: false, startDate }, options);
    },
    useStreams(id) {
      const { sendRequest } = usePersistentRequest(true);
      React.useEffect(() => {
        sendRequest((callback) => ({ type: 'request', payload: { id, callback } }));
      }, [id, sendRequest]);
    },
  };
  const Device = ({ id }) => hooks.${hook}(id) ?? null;
  const devices = requests.map((_, id) => React.createElement(Device, { id, key: id }));
  ReactDOM.createRoot(document.body).render(devices);
  return requests;
})()`;

test.each([
  ['the start of an event', 'useStart', 10_000],
  ['the streams of an event that is on air', 'useStreams', 3000],
] as const)('devices that wait for %s spread their requests', async (_, hook, minInterval) => {
  const { page } = await openModules({ isIsolated: true });
  // The clock is installed before the hooks are rendered, so that their timers and the recorded
  // `Date.now()` values follow it.
  await page.clock.install();
  const requests = await runInPage<number[][]>(page, startWaiting(hook));
  for (let second = 0; second < 60; second++) await page.clock.runFor(1000);
  const times = await requests.jsonValue();
  // Intervals are taken within each device. Since `slice(1)` shifts the positions by one,
  // `own[index]` is the request before `time`: 1000, 12000 and 25000 give 11000 and 13000.
  const intervals = times.flatMap((own) =>
    own.slice(1).map((time, index) => time - (own[index] ?? 0)),
  );
  // Requires at least three requests from each device. Without this, devices that never retry
  // would pass: the minimum of an empty list of intervals is `Infinity`.
  expect(Math.min(...times.map(({ length }) => length))).toBeGreaterThan(2);
  expect(Math.min(...intervals)).toBeGreaterThanOrEqual(minInterval);

  // The streams are requested at once when a message reports the start. Only look at the retries.
  const later = times.flatMap((own) => (hook === 'useStreams' ? own.slice(1) : own));
  // Counts the requests in a window of one second that includes its start but not its end. Windows
  // that begin at a request are enough, since the busiest window can be moved forward to its first
  // request without losing any.
  const sentWithin = (start: number) =>
    later.filter((time) => time >= start && time < start + 1000).length;
  expect(Math.max(...later.map(sentWithin))).toBeLessThan(DEVICES / 2);
});
