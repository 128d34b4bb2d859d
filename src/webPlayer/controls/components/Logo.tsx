/*
 * Renders an image with classes for its position and for a missing URL. The connected variant
 * takes the logo from the player state, and its own props override single fields of it.
 */
import type { CSSProperties, Ref } from 'react';
import { stringEnum, type ValueOf } from '../../../foundation/stringEnum';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

export const LogoPositions = stringEnum('TOP_LEFT', 'TOP_RIGHT', 'BOTTOM_LEFT', 'BOTTOM_RIGHT');

export interface LogoProps
  extends Pick<CSSProperties, 'height' | 'width' | 'maxHeight' | 'maxWidth'> {
  ref?: Ref<HTMLImageElement>;
  url?: string;
  alt?: string;
  position?: ValueOf<typeof LogoPositions>;
  className?: string;
}

/**
 * The position becomes part of a class name: `BOTTOM_RIGHT` gives `tk-logo--bottom-right`. Without
 * a URL, the `src` attribute is left out, but the element is still rendered.
 */
export const Logo = ({
  ref,
  url,
  alt,
  position,
  className,
  height,
  width,
  maxHeight,
  maxWidth,
}: LogoProps) => (
  <img
    ref={ref}
    src={url || undefined}
    alt={alt}
    style={{ height, width, maxHeight, maxWidth }}
    className={css(
      'tk-logo',
      `tk-logo--${(position || LogoPositions.TOP_LEFT).toLowerCase().replaceAll('_', '-')}`,
      !url && 'tk-logo--empty',
      className,
    )}
  />
);

export function ConnectedLogo(props: LogoProps) {
  const { logo } = usePlayerContext().state;
  // Without a logo in the state, nothing is rendered, even if the caller passes a `url`.
  return logo ? <Logo {...logo} {...props} /> : null;
}
