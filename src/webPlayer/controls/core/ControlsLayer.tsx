import { type CSSProperties, type ReactNode, useRef } from 'react';
import { createPortal } from 'react-dom';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';
import { useKeepControlsVisible } from './useKeepControlsVisible';
import { TIMELINE, useRemote } from './useRemote';

interface Props {
  className?: string;
  style?: CSSProperties;
  children: ReactNode;
}

function Layer({ className, ...props }: Props) {
  const { isReady, isPaused, hasEnded } = usePlayerContext().state;
  const layer = useRef<HTMLDivElement>(null);
  // Keep the controls visible while the video is paused or has ended: the viewer may want to seek, or
  // to read the title.
  useKeepControlsVisible(isReady && (isPaused || hasEnded));
  useRemote(layer);
  return (
    <div
      ref={layer}
      className={css('tk-controls', className)}
      data-focus-home={TIMELINE}
      {...props}
    />
  );
}

/**
 * Renders the controls over the video. They are placed inside the player's root element, so that they
 * are also visible in fullscreen.
 */
export function ControlsLayer(props: Props) {
  const root = usePlayerContext().controls.getRootElement();
  return root ? createPortal(<Layer {...props} />, root) : null;
}
