import type { HandlerBase } from '../handlers/HandlerBase';
import type { Player } from '../Player';
import type { TimeRange, VideoLevel } from '../types';

/** The state of playback at one moment; each input knows a part of it. */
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
    /** Places in that list. */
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

/** Gives nothing for handlers that it does not know. */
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

/** Shows one metric. */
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
