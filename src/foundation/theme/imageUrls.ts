import { PixelRatio } from 'react-native';
import { isWebBased } from '../../platform/detection';
import { isLowRes } from './metrics';

export interface ImageSource {
  uri: string;
}

/** A length in layout units, or what the picture's own shape gives. */
export type ImageLength = number | 'AUTO';

export const DEFAULT_IMAGE_DIMENSIONS = {
  LOGO: { width: 1024, height: 'AUTO' },
  LANDING_PAGE_BG: { width: 1280, height: 'AUTO' },
} as const;

const numericSize = /\/\d+(?:\.\d+)?x\d+(?:\.\d+)?\//;

/** Even lengths alone, so that pictures of almost the same size share one address. */
function pixelsOf(length: ImageLength): number | 'AUTO' {
  if (length === 'AUTO') return length;
  const pixels = isWebBased ? length : PixelRatio.getPixelSizeForLayoutSize(length);
  const isOdd = Math.floor(pixels) % 2 === 1;
  return Math.round(isOdd ? pixels + 1 : pixels) * (isLowRes ? 2 : 1);
}

/** The address under which the image service has the picture in this size. */
export function generateImageUrlWithDimension(
  url: string | null | undefined,
  width: ImageLength,
  height: ImageLength,
): string {
  if (!url) return '';
  const size = `/${pixelsOf(width)}x${pixelsOf(height)}/`;
  return url.replace(numericSize.test(url) ? numericSize : '/original/', size);
}

/** The toolkit encodes addresses by itself; one that was encoded before would be so twice. */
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
