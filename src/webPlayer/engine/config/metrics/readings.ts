import type { DebugMetric, DebugSample } from '../../core/debug/types';
import type { TimeRange } from '../../core/types';
import { formatBitrate } from './formatBitrate';

export const seconds = (value?: number) => `${(value ?? 0).toFixed(2)}s`;
export const rangeText = ({ start, end }: TimeRange) => `${seconds(start)} - ${seconds(end)}`;

export const levelsOf = ({ levelInfo }: DebugSample) => levelInfo?.availableLevels ?? [];
const levelAt = (sample: DebugSample, index?: number | null) => levelsOf(sample)[index ?? -1];

export function healthOf({ bufferedRanges, currentTime }: DebugSample): number {
  const time = currentTime ?? 0;
  const range = bufferedRanges?.find(({ start, end }) => start <= time && time <= end);
  return range ? range.end - time : 0;
}

export function qualityOf(sample: DebugSample): string {
  const { levelInfo, videoHeight, videoWidth } = sample;
  const [current, next] = [levelInfo?.currentLevel, levelInfo?.nextLevel].map((index) => {
    const level = levelAt(sample, index);
    // Sound alone has no size, and some streams do not tell that of their picture.
    return level?.height && `${level.width}x${level.height} (${formatBitrate(level.bitrate)})`;
  });
  if (current) return next ? `${current} -> ${next}` : current;
  return videoWidth && videoHeight ? `${videoWidth}x${videoHeight}` : '-';
}

/** The quality that an engine chose, counted from 1. */
export const levelChart =
  (field: 'loadLevel' | 'nextLoadLevel'): DebugMetric['resultSelector'] =>
  (history, sample) => {
    const level = levelAt(sample, sample.levelInfo?.[field]);
    const count = levelsOf(sample).length;
    return {
      value: level ? formatBitrate(level.bitrate) : '-',
      values: history.map(({ levelInfo }) => (levelInfo?.[field] ?? -1) + 1),
      limits: Array.from({ length: count + 1 }, (_, index) => index),
      maxValue: count + 1,
      windowTop: 1,
      windowBottom: 0,
    };
  };
