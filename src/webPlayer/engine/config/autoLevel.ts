import type { VideoLevel } from '../core/types';

/** The engine chooses by itself. */
export const AUTO_LEVEL: VideoLevel = { width: 0, height: 0, label: 'Auto', bitrate: 0, id: -1 };
