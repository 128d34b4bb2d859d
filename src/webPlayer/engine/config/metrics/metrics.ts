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
import { healthOf, levelChart, levelsOf, qualityOf, rangeText, seconds } from './readings';

const metric =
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

/** A metric of which only the present value counts. */
const textOf =
  (select: (sample: DebugSample) => string) => (_: DebugSample[], sample: DebugSample) => ({
    value: select(sample),
  });

/** An engine may well say that it has nothing to tell: null is an answer. */
const has =
  (...fields: (keyof DebugSample)[]) =>
  (sample: DebugSample) =>
    fields.every((field) => sample[field] !== undefined);
const hasSome =
  (...fields: (keyof DebugSample)[]) =>
  (sample: DebugSample) =>
    fields.some((field) => sample[field] !== undefined);
/** Sound alone may come without any level. */
const hasNextLevel = (sample: DebugSample) =>
  sample.levelInfo?.nextLoadLevel !== undefined && levelsOf(sample).length > 0;

function charted(values: number[], limits: number[]): Omit<MetricResult, 'value'> {
  return { values, limits, maxValue: Math.max(...values), windowTop: limits[1], windowBottom: 0 };
}

export const handlerType = metric(
  KeyValue,
  'Handler Type',
  has('handlerType'),
  textOf((sample) => sample.handlerType || 'UNKNOWN'),
);

export const currentTime = metric(
  KeyValue,
  'Current Time',
  hasSome('currentTime', 'duration'),
  textOf(({ currentTime, duration }) => {
    const now = seconds(currentTime);
    return Number.isFinite(duration) ? `${now} / ${seconds(duration)}` : now;
  }),
);

export const seekableRange = metric(
  KeyValue,
  'Seekable Range',
  has('seekableRange'),
  textOf(({ seekableRange }) => (seekableRange ? rangeText(seekableRange) : '-')),
);

export const bufferedRanges = metric(
  KeyValue,
  'Buffered Ranges',
  has('bufferedRanges'),
  textOf(({ bufferedRanges }) => bufferedRanges?.map(rangeText).join(', ') || '-'),
);

export const quality = metric(
  KeyValue,
  'Quality',
  (sample) => has('levelInfo')(sample) || has('videoHeight', 'videoWidth')(sample),
  textOf(qualityOf),
);

export const audioTrack = metric(
  KeyValue,
  'Audio Track',
  has('audioTrack'),
  textOf((sample) => sample.audioTrack || '-'),
);

export const codecs = metric(
  KeyValue,
  'Codecs',
  hasSome('audioCodec', 'videoCodec'),
  textOf(({ audioCodec, videoCodec }) => `${videoCodec || '-'} / ${audioCodec || '-'}`),
);

export const bandwidthEstimate = metric(
  Chart,
  'Bandwidth Estimate',
  has('bandwidthEstimate'),
  (history, sample) => ({
    value: formatBitrate(sample.bandwidthEstimate || 0),
    ...charted(
      history.map((past) => past.bandwidthEstimate || 0),
      [0, 3_000_000, 6_000_000, 9_000_000, 12_000_000],
    ),
  }),
);

export const bufferHealth = metric(
  Chart,
  'Buffer Health',
  has('bufferedRanges', 'currentTime'),
  (history, sample) => ({
    value: seconds(healthOf(sample)),
    ...charted(history.map(healthOf), [0, 6, 12, 18, 24, 30]),
  }),
);

export const abr = metric(Chart, 'ABR', hasNextLevel, levelChart('nextLoadLevel'));
/** @public For configurations that ask for it. */
export const loadLevel = metric(Chart, 'ABR (loaded)', hasNextLevel, levelChart('loadLevel'));

/** @public For configurations that ask for it. */
export const buffer = metric(Chart, 'Buffer', hasNextLevel, (_, sample) => {
  const count = levelsOf(sample).length;
  return {
    value: '',
    values: sample.buffer ?? [],
    limits: [0],
    maxValue: count,
    windowTop: count,
    windowBottom: -1,
  };
});

export const sourceUrl = metric(
  CopyValue,
  'Source Url',
  has('sourceUrl'),
  textOf((sample) => sample.sourceUrl ?? ''),
);
