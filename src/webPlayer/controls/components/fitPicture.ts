import type { Dimensions } from '../../engine/core/types';

export interface Fitting {
  /**
   * "content" if the layer covers only the video, "auto" if it also covers the black bars around the
   * video.
   */
  resizeBehaviour: 'content' | 'auto';
  /** Whether the font size depends on the width of the video. */
  dynamicFontSize: boolean;
  /** Font size as a fraction of the video's width. */
  dynamicFontSizeUnit: number;
}

const toHundredths = (value: number) => Number(value.toFixed(2));

/**
 * Returns the style of a layer that covers the video. With the behaviour "content", the layer doesn't
 * cover the black bars around the video.
 */
export function fitPicture(
  { videoWidth, videoHeight }: Dimensions,
  player: { width: number; height: number },
  { resizeBehaviour, dynamicFontSize, dynamicFontSizeUnit }: Fitting,
): Partial<CSSStyleDeclaration> {
  if (resizeBehaviour === 'auto') return { width: 'auto', height: 'auto' };
  const textFor = (width: number) => dynamicFontSize && { fontSize: `${width}px` };
  const ratio = toHundredths(videoHeight / videoWidth);
  const playerRatio = toHundredths(player.height / player.width);
  // The video has black bars at the sides. Both ratios are the height divided by the width.
  if (ratio > playerRatio) {
    const width = player.height / ratio;
    const text = textFor(width * dynamicFontSizeUnit);
    return { width: `${width}px`, height: 'auto', margin: '0 auto', ...text };
  }
  const text = textFor(toHundredths(player.width * dynamicFontSizeUnit));
  // The video has black bars above and below. Both ratios are the height divided by the width.
  if (ratio < playerRatio) {
    return { width: 'auto', height: `${player.width * ratio}px`, margin: 'auto 0', ...text };
  }
  return { width: 'auto', height: 'auto', margin: 'initial', ...text };
}
