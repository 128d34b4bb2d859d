import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { createFrameScheduler } from '../../../platform/frameTasks';
import { css } from '../helpers/css';

interface Props {
  value: number;
  label: string;
  imageOf?: (value: number) => string;
}

/** Says what lies at a place of a slider. */
export function SliderTooltip({ value, label, imageOf }: Props) {
  const [image, setImage] = useState('');
  const [whenDrawn] = useState(createFrameScheduler);
  // A picture takes longer than all else, and must not hold up a key. It may come later than the place,
  // or give way to that of another video.
  useEffect(() => whenDrawn(() => setImage(imageOf?.(value) ?? '')));

  const tooltip = useRef<HTMLDivElement>(null);
  const hasImage = image !== '';
  // What else stands there would look out from behind it.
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
