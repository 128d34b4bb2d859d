import { Chart } from '../../core/debug/Chart';
import { CopyValue } from '../../core/debug/CopyValue';
import { KeyValue } from '../../core/debug/KeyValue';
import type {
  DebugMetric,
  DebugSample,
  MetricFactory,
  MetricResult,
  Widget,
  WidgetOptions,
} from '../../core/debug/types';
import { formatBitrate } from './formatBitrate';
import {
  formatQuality,
  formatRange,
  formatSeconds,
  getBufferHealth,
  getLevels,
  levelChart,
} from './readings';

const createMetric =
  (
    Component: new (options: WidgetOptions) => Widget,
    label: string,
    isEnabled: (sample: DebugSample) => boolean,
    resultSelector: DebugMetric['resultSelector'],
  ): MetricFactory =>
  (parentNode) => ({
    component: new Component({ label, parentNode }),
    isEnabled: (_, sample) => isEnabled(sample),
    resultSelector,
  });

/** Creates the `resultSelector` of a metric that displays only its current value, without a chart. */
const showCurrent =
  (select: (sample: DebugSample) => string) => (_: DebugSample[], sample: DebugSample) => ({
    value: select(sample),
  });

/**
 * Returns a function that checks whether a debug sample has all these fields. A field whose value is
 * null counts as present.
 */
const has =
  (...fields: (keyof DebugSample)[]) =>
  (sample: DebugSample) =>
    fields.every((field) => sample[field] !== undefined);
const hasSome =
  (...fields: (keyof DebugSample)[]) =>
  (sample: DebugSample) =>
    fields.some((field) => sample[field] !== undefined);
/** Whether the engine reports the available qualities and the one that it loads next. */
const hasNextLevel = (sample: DebugSample) =>
  sample.levelInfo?.nextLoadLevel !== undefined && getLevels(sample).length > 0;

function createChart(values: number[], limits: number[]): Omit<MetricResult, 'value'> {
  return { values, limits, maxValue: Math.max(...values), windowTop: limits[1], windowBottom: 0 };
}

export const handlerType = createMetric(
  KeyValue,
  'Handler Type',
  has('handlerType'),
  showCurrent((sample) => sample.handlerType || 'UNKNOWN'),
);

export const currentTime = createMetric(
  KeyValue,
  'Current Time',
  hasSome('currentTime', 'duration'),
  showCurrent(({ currentTime, duration }) => {
    const now = formatSeconds(currentTime);
    return Number.isFinite(duration) ? `${now} / ${formatSeconds(duration)}` : now;
  }),
);

export const seekableRange = createMetric(
  KeyValue,
  'Seekable Range',
  has('seekableRange'),
  showCurrent(({ seekableRange }) => (seekableRange ? formatRange(seekableRange) : '-')),
);

export const bufferedRanges = createMetric(
  KeyValue,
  'Buffered Ranges',
  has('bufferedRanges'),
  showCurrent(({ bufferedRanges }) => bufferedRanges?.map(formatRange).join(', ') || '-'),
);

export const quality = createMetric(
  KeyValue,
  'Quality',
  (sample) => has('levelInfo')(sample) || has('videoHeight', 'videoWidth')(sample),
  showCurrent(formatQuality),
);

export const audioTrack = createMetric(
  KeyValue,
  'Audio Track',
  has('audioTrack'),
  showCurrent((sample) => sample.audioTrack || '-'),
);

export const codecs = createMetric(
  KeyValue,
  'Codecs',
  hasSome('audioCodec', 'videoCodec'),
  showCurrent(({ audioCodec, videoCodec }) => `${videoCodec || '-'} / ${audioCodec || '-'}`),
);

export const bandwidthEstimate = createMetric(
  Chart,
  'Bandwidth Estimate',
  has('bandwidthEstimate'),
  (history, sample) => ({
    value: formatBitrate(sample.bandwidthEstimate || 0),
    ...createChart(
      history.map((past) => past.bandwidthEstimate || 0),
      [0, 3_000_000, 6_000_000, 9_000_000, 12_000_000],
    ),
  }),
);

export const bufferHealth = createMetric(
  Chart,
  'Buffer Health',
  has('bufferedRanges', 'currentTime'),
  (history, sample) => ({
    value: formatSeconds(getBufferHealth(sample)),
    ...createChart(history.map(getBufferHealth), [0, 6, 12, 18, 24, 30]),
  }),
);

export const abr = createMetric(Chart, 'ABR', hasNextLevel, levelChart('nextLoadLevel'));
/**
 * @public A chart of the quality in which the latest segment was loaded. It isn't displayed by default:
 * add it to `debug.metrics` in the player's configuration.
 */
export const loadLevel = createMetric(Chart, 'ABR (loaded)', hasNextLevel, levelChart('loadLevel'));

/**
 * @public A chart of the `buffer` values in the debug samples. To display the chart, add it to
 * `debug.metrics`, and add an input that provides these values to `debug.inputs`. The player has no
 * such input.
 */
export const buffer = createMetric(Chart, 'Buffer', hasNextLevel, (_, sample) => {
  const count = getLevels(sample).length;
  return {
    value: '',
    values: sample.buffer ?? [],
    limits: [0],
    maxValue: count,
    windowTop: count,
    windowBottom: -1,
  };
});

export const sourceUrl = createMetric(
  CopyValue,
  'Source Url',
  has('sourceUrl'),
  showCurrent((sample) => sample.sourceUrl ?? ''),
);
