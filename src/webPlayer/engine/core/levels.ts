import type { VideoLevel } from './types';

/** The entry in the list of qualities that stands for automatic quality. */
export const AUTO_LEVEL: VideoLevel = { width: 0, height: 0, label: 'Auto', bitrate: 0, id: -1 };

/**
 * Returns the qualities that the viewer can choose from, followed by automatic quality. Leaves out
 * qualities without a picture, which have no size.
 */
export const createLevels = (qualities: Omit<VideoLevel, 'label'>[]): VideoLevel[] => [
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
