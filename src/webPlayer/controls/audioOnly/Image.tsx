import { type ImgHTMLAttributes, useState } from 'react';
import { css } from '../helpers/css';

/** An image with a placeholder, which is displayed until the image is loaded. */
export function Image({ src, alt, ...props }: ImgHTMLAttributes<HTMLImageElement>) {
  const [isReady, setReady] = useState(false);
  return (
    <div className={css('tk-image', isReady && 'tk-image--ready')}>
      <img
        className="tk-image__thumbnail"
        {...props}
        // Pass undefined, not an empty string: the browser could request the page itself as an image.
        src={src || undefined}
        alt={alt}
        onLoad={() => setReady(true)}
        onError={() => setReady(false)}
      />
      <div className="tk-image__placeholder" />
    </div>
  );
}
