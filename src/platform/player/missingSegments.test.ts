import { expect, test, vi } from 'vitest';
import type { Engine } from './engine';
import { createSegmentSkipper } from './missingSegments';

/** Reports segments of 4 seconds as missing, in this order. */
function reportMissing(engine: EventTarget, starts: number[]) {
  for (const start of starts) {
    const segment = { getStartTime: () => start, getEndTime: () => start + 4 };
    const event = new Event('downloadfailed');
    engine.dispatchEvent(
      Object.assign(event, { context: { segment, stream: {} }, httpResponseCode: 404 }),
    );
  }
}

test('a video skips only the segment for which it waits, although later ones are missing as well', () => {
  vi.stubGlobal('HTMLMediaElement', { HAVE_FUTURE_DATA: 3 });
  const engine = Object.assign(new EventTarget(), {
    isDynamic: () => false,
    seekRange: () => ({ start: 0, end: 1000 }),
    getNetworkingEngine: () => null,
  });
  const video = Object.assign(new EventTarget(), { currentTime: 80, readyState: 4, paused: false });
  const skipper = createSegmentSkipper(
    engine as unknown as Engine,
    video as unknown as HTMLVideoElement,
    () => {},
  );
  // While the video plays its buffer, the engine requests one audio segment after the other.
  reportMissing(engine, [100, 104, 100, 108, 100, 112, 116]);
  expect(skipper.isStuck()).toBe(false);
  Object.assign(video, { currentTime: 99.9, readyState: 2 });
  expect(skipper.isStuck()).toBe(true);
  skipper.skip();
  expect(video.currentTime).toBeCloseTo(106.1);
  reportMissing(engine, [104, 108]);
  expect(skipper.isStuck()).toBe(true);
  skipper.skip();
  expect(video.currentTime).toBeCloseTo(110.1);
});
