import type { HandlerBase } from '../handlers/HandlerBase';
import type { Player } from '../Player';
import type { TimeRange, VideoLevel } from '../types';

/** Technical data about the playback at one moment. Each `DebugInput` provides a part of it. */
export interface DebugSample {
  audioCodec?: string | null;
  audioTrack?: string | null;
  bandwidthEstimate?: number;
  buffer?: number[];
  bufferedRanges?: TimeRange[];
  currentTime?: number;
  duration?: number;
  handlerType?: string;
  levelInfo?: {
    availableLevels: Pick<VideoLevel, 'bitrate' | 'height' | 'width'>[];
    /**
     * Index of the displayed quality in `availableLevels`. `loadLevel`, `nextLevel` and `nextLoadLevel`
     * are indexes of this list, too.
     */
    currentLevel?: number | null;
    loadLevel?: number | null;
    nextLevel?: number | null;
    nextLoadLevel?: number | null;
  };
  seekableRange?: TimeRange;
  sourceUrl?: string;
  videoCodec?: string | null;
  videoHeight?: number;
  videoWidth?: number;
}

/**
 * Reads debug data about the current video from the handler that plays it. Returns undefined if this
 * type of handler isn't supported.
 */
export type DebugInput = (player: Player, handler: HandlerBase) => DebugSample | undefined;

export interface MetricResult {
  value: string;
  values?: number[];
  limits?: number[];
  maxValue?: number;
  windowBottom?: number;
  windowTop?: number;
}

export interface WidgetOptions {
  label: string;
  parentNode: HTMLElement;
}

/** A part of the debug overlay that displays one metric. */
export interface Widget {
  element: HTMLElement;
  update: (result: MetricResult) => void;
}

export interface DebugMetric {
  component: Widget;
  isEnabled: (history: DebugSample[], sample: DebugSample) => boolean;
  resultSelector: (history: DebugSample[], sample: DebugSample) => MetricResult;
}

export type MetricFactory = (parentNode: HTMLElement) => DebugMetric;
