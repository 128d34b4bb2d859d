import { Refusal } from '../core/answer';

export interface Size {
  width: number;
  height: number;
}

/** The length of the longer side of a picture, in pixels, if the request specifies no size. */
const ORIGINAL = 1920;
const MOST = 8192;

const side = /^(AUTO|\d{1,5}(?:\.\d+)?)x(AUTO|\d{1,5}(?:\.\d+)?)$/;

/**
 * Returns the size for the size part of a picture's address, such as "original" or "480xAUTO". An
 * "AUTO" side is calculated from the ratio of width to height.
 */
export function sizeOf(wanted: string, ratio: number): Size {
  const [, across, down] = side.exec(wanted === 'original' ? 'AUTOxAUTO' : wanted) ?? [];
  if (!across || !down) throw new Refusal(400, `"${wanted}" is no size of a picture`);
  const [width, height] = [Number(across), Number(down)];
  const size = {
    width: width || height * ratio || ORIGINAL * Math.min(ratio, 1),
    height: height || width / ratio || ORIGINAL / Math.max(ratio, 1),
  };
  if (across !== 'AUTO') size.width = width;
  if (down !== 'AUTO') size.height = height;
  const isDrawable = Object.values(size).every((length) => length >= 1 && length <= MOST);
  if (!isDrawable) throw new Refusal(400, `Pictures measure from 1 to ${MOST} pixels a side`);
  return { width: Math.round(size.width), height: Math.round(size.height) };
}
