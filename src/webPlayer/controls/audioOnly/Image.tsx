import { type ImgHTMLAttributes, useState } from 'react';
import { css } from '../helpers/css';

/** A picture with something in its place until it is there. */
export function Image({ src, alt, ...props }: ImgHTMLAttributes<HTMLImageElement>) {
  const [isReady, setReady] = useState(false);
  return (
    <div className={css('tk-image', isReady && 'tk-image--ready')}>
      <img
        className="tk-image__thumbnail"
        {...props}
        // Nothing is asked of the server for a picture without an address.
        src={src || undefined}
        alt={alt}
        onLoad={() => setReady(true)}
        onError={() => setReady(false)}
      />
      <div className="tk-image__placeholder" />
    </div>
  );
}
