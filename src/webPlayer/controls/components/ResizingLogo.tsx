/*
 * Displays the logo from the player state and lets `transformUrl` choose an image URL that fits
 * the measured size. Without a logo in the state, it renders nothing.
 */
import { useMemo } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { useResizeObserver } from '../core/useResizeObserver';
import { Logo, type LogoProps } from './Logo';

interface Props extends LogoProps {
  /** Returns the URL of the logo in the size in which it is displayed. */
  transformUrl?: (
    url: string,
    width: number,
    height: number,
    isWidthFixed: boolean,
    isHeightFixed: boolean,
  ) => string;
}

export function ConnectedResizingLogo({ transformUrl, ...props }: Props) {
  const logo: LogoProps | undefined = usePlayerContext().state.logo;
  const { setRef, width, height, error } = useResizeObserver();
  const url = logo?.url;
  // The size in the state counts before the one in the props. A width of 0 counts as not fixed.
  const isWidthFixed = Boolean(logo?.width ?? props.width);
  const isHeightFixed = Boolean(logo?.height ?? props.height);
  // Falls back to the original URL when `error` is set or no `transformUrl` is given.
  const fittingUrl = useMemo(
    () =>
      url && transformUrl && !error
        ? transformUrl(url, width, height, isWidthFixed, isHeightFixed)
        : url,
    [url, transformUrl, error, width, height, isWidthFixed, isHeightFixed],
  );
  return logo ? <Logo {...logo} url={fittingUrl} {...props} ref={setRef} /> : null;
}
