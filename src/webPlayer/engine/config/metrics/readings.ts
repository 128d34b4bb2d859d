import type { DebugMetric, DebugSample } from '../../core/debug/types';
import type { TimeRange } from '../../core/types';
import { formatBitrate } from './formatBitrate';

export const formatSeconds = (value?: number) => `${(value ?? 0).toFixed(2)}s`;
export const formatRange = ({ start, end }: TimeRange) =>
  `${formatSeconds(start)} - ${formatSeconds(end)}`;

export const getLevels = ({ levelInfo }: DebugSample) => levelInfo?.availableLevels ?? [];
const getLevel = (sample: DebugSample, index?: number | null) => getLevels(sample)[index ?? -1];

export function getBufferHealth({ bufferedRanges, currentTime }: DebugSample): number {
  const time = currentTime ?? 0;
  const range = bufferedRanges?.find(({ start, end }) => start <= time && time <= end);
  return range ? range.end - time : 0;
}

export function formatQuality(sample: DebugSample): string {
  const { levelInfo, videoHeight, videoWidth } = sample;
  const [current, next] = [levelInfo?.currentLevel, levelInfo?.nextLevel].map((index) => {
    const level = getLevel(sample, index);
    // Leave out the quality if its size is unknown: audio has no size, and some streams don't specify
    // the size of the video.
    return level?.height && `${level.width}x${level.height} (${formatBitrate(level.bitrate)})`;
  });
  if (current) return next ? `${current} -> ${next}` : current;
  return videoWidth && videoHeight ? `${videoWidth}x${videoHeight}` : '-';
}

/**
 * Returns a function that provides the values for a chart of the qualities that the engine loads. In
 * the chart, qualities are numbered from 1; 0 stands for an unknown quality.
 */
export const levelChart =
  (field: 'loadLevel' | 'nextLoadLevel'): DebugMetric['resultSelector'] =>
  (history, sample) => {
    const level = getLevel(sample, sample.levelInfo?.[field]);
    const count = getLevels(sample).length;
    return {
      value: level ? formatBitrate(level.bitrate) : '-',
      values: history.map(({ levelInfo }) => (levelInfo?.[field] ?? -1) + 1),
      limits: Array.from({ length: count + 1 }, (_, index) => index),
      maxValue: count + 1,
      windowTop: 1,
      windowBottom: 0,
    };
  };
