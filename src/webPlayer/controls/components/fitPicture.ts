import type { Dimensions } from '../../engine/core/types';

export interface Fitting {
  /** With "auto" the box is as large as what is in it. */
  resizeBehaviour: 'content' | 'auto';
  /** Texts grow with the picture. */
  dynamicFontSize: boolean;
  /** Their size, as a share of the width of the picture. */
  dynamicFontSizeUnit: number;
}

const toHundredths = (value: number) => Number(value.toFixed(2));

/** The style of a box that shall lie on the picture within its player. */
export function fitPicture(
  { videoWidth, videoHeight }: Dimensions,
  player: { width: number; height: number },
  { resizeBehaviour, dynamicFontSize, dynamicFontSizeUnit }: Fitting,
): Partial<CSSStyleDeclaration> {
  if (resizeBehaviour === 'auto') return { width: 'auto', height: 'auto' };
  const textFor = (width: number) => dynamicFontSize && { fontSize: `${width}px` };
  const ratio = toHundredths(videoHeight / videoWidth);
  const playerRatio = toHundredths(player.height / player.width);
  // Bars at the sides.
  if (ratio > playerRatio) {
    const width = player.height / ratio;
    const text = textFor(width * dynamicFontSizeUnit);
    return { width: `${width}px`, height: 'auto', margin: '0 auto', ...text };
  }
  const text = textFor(toHundredths(player.width * dynamicFontSizeUnit));
  // Bars above and below.
  if (ratio < playerRatio) {
    return { width: 'auto', height: `${player.width * ratio}px`, margin: 'auto 0', ...text };
  }
  return { width: 'auto', height: 'auto', margin: 'initial', ...text };
}
