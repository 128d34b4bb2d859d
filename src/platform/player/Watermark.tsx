import type { WatermarkData } from './contract';

/**
 * A logo in a corner of the video. The position "TOP_LEFT" means the same corner in all languages, also
 * in those that are written from right to left.
 */
export function Watermark(data: WatermarkData) {
  const { logoUrl, logoPosition, logoStaticDimension, logoPlayerSizeRatio } = data;
  const side = logoStaticDimension === 'height' ? 'height' : 'width';
  return (
    <img
      className="player-watermark"
      src={logoUrl}
      alt=""
      style={{
        alignSelf: logoPosition.startsWith('BOTTOM') ? 'end' : 'start',
        justifySelf: logoPosition.endsWith('RIGHT') ? 'right' : 'left',
        [side]: `${100 * logoPlayerSizeRatio}%`,
      }}
    />
  );
}
