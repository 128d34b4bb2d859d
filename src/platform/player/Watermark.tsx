import type { WatermarkData } from './contract';

/** A logo over the picture, in one of its corners: "TOP_LEFT" is that in every language. */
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
