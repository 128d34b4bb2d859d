import { HttpError } from '../core/http';

export interface Size {
  width: number;
  height: number;
}

/** The length of the longer side of a picture, in pixels, if the request specifies no size. */
const ORIGINAL_LONG_SIDE = 1920;
const MAX_SIDE = 8192;

const side = /^(AUTO|\d{1,5}(?:\.\d+)?)x(AUTO|\d{1,5}(?:\.\d+)?)$/;

/**
 * Returns the size that a picture's URL requests, such as "original" or "480xAUTO". An "AUTO" side is
 * calculated from the ratio of width to height.
 */
export function sizeOf(wanted: string, ratio: number): Size {
  const [, across, down] = side.exec(wanted === 'original' ? 'AUTOxAUTO' : wanted) ?? [];
  if (!across || !down) throw new HttpError(400, `"${wanted}" is no size of a picture`);
  const [width, height] = [Number(across), Number(down)];
  const size = {
    width: width || height * ratio || ORIGINAL_LONG_SIDE * Math.min(ratio, 1),
    height: height || width / ratio || ORIGINAL_LONG_SIDE / Math.max(ratio, 1),
  };
  if (across !== 'AUTO') size.width = width;
  if (down !== 'AUTO') size.height = height;
  const isDrawable = Object.values(size).every((length) => length >= 1 && length <= MAX_SIDE);
  if (!isDrawable) throw new HttpError(400, `Pictures measure from 1 to ${MAX_SIDE} pixels a side`);
  return { width: Math.round(size.width), height: Math.round(size.height) };
}
