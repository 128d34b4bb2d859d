import type { Drawing } from './drawing';

/** A picture that can be drawn in any size. */
export interface Picture {
  /** Width to height, where the size that is asked for leaves it open. */
  ratio: number;
  /** Most pictures are composed anew for the ratio that is asked for. */
  draw: (ratio: number) => Drawing;
  /** A logo is never cropped. */
  isWhole?: boolean;
  /** For readers who begin at the right. */
  isMirrored?: boolean;
  title?: string;
}

/** A picture that keeps the shape in which it was drawn. */
export const shaped = (drawing: Drawing): Picture => ({
  ratio: drawing.width / drawing.height,
  draw: () => drawing,
  isWhole: true,
});
