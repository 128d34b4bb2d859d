import { PixelRatio } from 'react-native';
import { isWebBased } from '../../platform/detection';
import { isLowRes } from './metrics';

export interface ImageSource {
  uri: string;
}

/** A length in layout units. "AUTO" stands for the length that keeps the image's aspect ratio. */
export type ImageLength = number | 'AUTO';

export const DEFAULT_IMAGE_DIMENSIONS = {
  LOGO: { width: 1024, height: 'AUTO' },
  LANDING_PAGE_BG: { width: 1280, height: 'AUTO' },
} as const;

const numericSize = /\/\d+(?:\.\d+)?x\d+(?:\.\d+)?\//;

/**
 * Returns the length of an image in pixels, as requested from the image service. Odd lengths are
 * rounded up, so that images of almost the same size have the same URL. In a small window, the length
 * is doubled.
 */
function toPixels(length: ImageLength): number | 'AUTO' {
  if (length === 'AUTO') return length;
  const pixels = isWebBased ? length : PixelRatio.getPixelSizeForLayoutSize(length);
  const wholePixels = Math.floor(pixels);
  const isOdd = wholePixels % 2 === 1;
  return (isOdd ? wholePixels + 1 : Math.round(pixels)) * (isLowRes ? 2 : 1);
}

/** Returns the URL at which the image service provides the image in this size. */
export function generateImageUrlWithDimension(
  url: string | null | undefined,
  width: ImageLength,
  height: ImageLength,
): string {
  if (!url) return '';
  const size = `/${toPixels(width)}x${toPixels(height)}/`;
  return url.replace(numericSize.test(url) ? numericSize : '/original/', size);
}

/** Decodes the URL of an image, because React Native encodes it again. */
export function getSourceUri(url: string): ImageSource {
  try {
    return { uri: decodeURI(url) };
  } catch {
    return { uri: url };
  }
}

export const getSourceUriWithDimension = (
  url: string | null | undefined,
  width: ImageLength,
  height: ImageLength,
): ImageSource => getSourceUri(generateImageUrlWithDimension(url, width, height));

export const isSVGUrl = (url: string | null | undefined): boolean =>
  url?.toLowerCase().split('?', 1)[0]?.endsWith('.svg') ?? false;
