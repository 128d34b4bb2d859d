import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { createFrameScheduler } from '../../../platform/frameTasks';
import { css } from '../helpers/css';

interface Props {
  value: number;
  label: string;
  getImage?: (value: number) => string;
}

/**
 * The tooltip above a slider: a text and, if available, a preview image of the video at this position.
 */
export function SliderTooltip({ value, label, getImage }: Props) {
  const [image, setImage] = useState('');
  const [runAfterFrame] = useState(createFrameScheduler);
  // Read the preview image after the tooltip is displayed, so that the tooltip reacts to key presses
  // without delay. Repeat this after each render, because the images may be loaded later.
  useEffect(() => runAfterFrame(() => setImage(getImage?.(value) ?? '')));

  const tooltip = useRef<HTMLDivElement>(null);
  const hasImage = image !== '';
  // Hide the title and the chapter images while the preview image is displayed. The preview image would
  // cover parts of them.
  useLayoutEffect(() => {
    const controls = tooltip.current?.closest('.tk-controls');
    controls?.setAttribute('data-previewed', String(hasImage));
    return () => controls?.removeAttribute('data-previewed');
  }, [hasImage]);

  return (
    <div
      ref={tooltip}
      className={css('tk-slider__tooltip', hasImage && 'tk-slider__tooltip--with-image')}
      style={{ '--value': value } as object}
    >
      {hasImage && <img src={image} alt="" />}
      <span>{label}</span>
    </div>
  );
}
