import type { VideoLevel } from './types';

/** The engine chooses by itself. */
export const AUTO_LEVEL: VideoLevel = { width: 0, height: 0, label: 'Auto', bitrate: 0, id: -1 };

/** What a viewer can choose from. Sound alone has no size, and is no quality of the picture. */
export const levelsFrom = (qualities: Omit<VideoLevel, 'label'>[]): VideoLevel[] => [
  ...qualities
    .filter(({ height, width }) => height && width)
    .map(({ bitrate, height, id, width }) => ({
      bitrate,
      height,
      id,
      label: `${height}p`,
      width,
    })),
  AUTO_LEVEL,
];
