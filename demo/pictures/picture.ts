import type { Drawing } from './drawing';

/** A picture that can be rendered at any size. */
export interface Picture {
  /** The ratio of width to height, for requests that don't specify both. */
  ratio: number;
  /** Draws the picture. Most pictures are arranged differently for each ratio. */
  draw: (ratio: number) => Drawing;
  /** Whether the picture must not be cropped, as is the case for logos. */
  isUncropped?: boolean;
  /** Whether to flip the picture horizontally, for languages that are written from right to left. */
  isMirrored?: boolean;
  title?: string;
}

/** Returns a picture with a fixed ratio, which isn't cropped. */
export const fixedPicture = (drawing: Drawing): Picture => ({
  ratio: drawing.width / drawing.height,
  draw: () => drawing,
  isUncropped: true,
});
