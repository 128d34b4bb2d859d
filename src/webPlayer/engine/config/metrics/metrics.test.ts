/*
 * Runs the metrics on hand-made samples and checks what they would display. `getDisplayed` builds
 * a metric with its real widget, asks `isEnabled` first and calls `resultSelector` only if the
 * metric is shown. The first table compares the text for a single sample, and the second compares
 * the chart values for a history whose last sample is the current one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { DebugSample, MetricFactory } from '../../core/debug/types';
import * as all from './metrics';

const metrics = { ...all };

beforeEach(() => {
  // Building a metric also constructs its widget, so `document` has to offer these methods. They
  // do nothing, and each call of `createElement` returns a new object, so properties set on one
  // element don't show up on another.
  const element = { append: () => {}, before: () => {}, addEventListener: () => {} };
  vi.stubGlobal('document', { createElement: () => ({ ...element }) });
});

/** Returns what a metric displays after these samples, or undefined if the metric is hidden. */
function getDisplayed(create: MetricFactory, ...history: DebugSample[]) {
  const { isEnabled, resultSelector } = create({ append: () => {} } as unknown as HTMLElement);
  const sample = history.at(-1) ?? {};
  return isEnabled(history, sample) ? resultSelector(history, sample) : undefined;
}

/**
 * The height comes first, although the metric displays the width first: `level(360, 640, …)`
 * appears as "640x360".
 */
const level = (height: number, width: number, bitrate: number) => ({ bitrate, height, width });
const availableLevels = [
  level(360, 640, 800_000),
  level(720, 1280, 2_400_000),
  level(1080, 1920, 5_000_000),
];
/**
 * The gap matters for `bufferHealth`: at 5 s no range contains the current time, which gives 0,
 * while at 12 s the second range leaves 30 - 12 = 18 s.
 */
const bufferedRanges = [
  { start: 0, end: 4 },
  { start: 10, end: 30 },
];
const range = { start: 0, end: 90 };

type Name = keyof typeof metrics;

// Level numbers are indexes into `availableLevels`, so -1 finds no level and the text has no
// arrow. An undefined result means that the metric is hidden, whereas "-" means that it is shown
// without a value.
test.each<[Name, DebugSample, string | undefined]>([
  ['handlerType', {}, undefined],
  ['handlerType', { handlerType: '' }, 'UNKNOWN'],
  ['currentTime', { currentTime: 5, duration: Number.POSITIVE_INFINITY }, '5.00s'],
  ['currentTime', { currentTime: 5, duration: Number.NaN }, '5.00s'],
  ['currentTime', { duration: 0 }, '0.00s / 0.00s'],
  ['seekableRange', { seekableRange: range }, '0.00s - 90.00s'],
  ['bufferedRanges', { bufferedRanges }, '0.00s - 4.00s, 10.00s - 30.00s'],
  ['bufferedRanges', { bufferedRanges: [] }, '-'],
  ['quality', { videoWidth: 640 }, undefined],
  ['quality', { levelInfo: { availableLevels }, videoWidth: 640, videoHeight: 360 }, '640x360'],
  ['quality', { videoWidth: 0, videoHeight: 0 }, '-'],
  [
    'quality',
    { levelInfo: { availableLevels, currentLevel: 0, nextLevel: -1 } },
    '640x360 (800 kbps)',
  ],
  [
    'quality',
    { levelInfo: { availableLevels, currentLevel: 0, nextLevel: 1 } },
    '640x360 (800 kbps) -> 1280x720 (2.4 Mbps)',
  ],
  ['quality', { levelInfo: { availableLevels: [level(0, 0, 50_000)], currentLevel: 0 } }, '-'],
  ['audioTrack', { audioTrack: null }, '-'],
  ['codecs', { videoCodec: 'avc1.42E01E' }, 'avc1.42E01E / -'],
  ['codecs', {}, undefined],
  ['abr', { levelInfo: { availableLevels } }, undefined],
  ['abr', { levelInfo: { availableLevels: [], nextLoadLevel: null } }, undefined],
  ['abr', { levelInfo: { availableLevels, nextLoadLevel: null } }, '-'],
  ['abr', { levelInfo: { availableLevels, nextLoadLevel: 2 } }, '5 Mbps'],
  ['loadLevel', { levelInfo: { availableLevels, nextLoadLevel: 2, loadLevel: 1 } }, '2.4 Mbps'],
  ['bufferHealth', { bufferedRanges, currentTime: 5 }, '0.00s'],
  ['bufferHealth', { bufferedRanges, currentTime: 12 }, '18.00s'],
  ['bandwidthEstimate', { bandwidthEstimate: 0 }, '0 bps'],
])('the metric %s of the sample %j is displayed as %s', (name, sample, value) =>
  expect(getDisplayed(metrics[name], sample)?.value).toBe(value),
);

// In the `abr` case, the empty sample counts as level -1 and is drawn as 0, and level 1 is drawn
// as 2; three levels give the limits 0 to 3 and a maximum of 4. `toMatchObject` ignores fields
// that aren't listed, such as `value`.
test.each<[Name, DebugSample[], object]>([
  [
    'abr',
    [{}, { levelInfo: { availableLevels, nextLoadLevel: 1 } }],
    { values: [0, 2], limits: [0, 1, 2, 3], maxValue: 4, windowTop: 1, windowBottom: 0 },
  ],
  [
    'bandwidthEstimate',
    [{}, { bandwidthEstimate: 4_000_000 }, { bandwidthEstimate: 2_000_000 }],
    { values: [0, 4_000_000, 2_000_000], maxValue: 4_000_000, windowTop: 3_000_000 },
  ],
  [
    'buffer',
    [{ buffer: [1, 2], levelInfo: { availableLevels, nextLoadLevel: 0 } }],
    { values: [1, 2], limits: [0], maxValue: 3, windowTop: 3, windowBottom: -1 },
  ],
])('the metric %s displays a chart of its history', (name, history, result) =>
  expect(getDisplayed(metrics[name], ...history)).toMatchObject(result),
);
