import { type CSSProperties, type ReactNode, useRef } from 'react';
import { createPortal } from 'react-dom';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';
import { useKeptControls } from './useKeptControls';
import { TIMELINE, useRemote } from './useRemote';

interface Props {
  className?: string;
  style?: CSSProperties;
  children: ReactNode;
}

function Layer({ className, ...props }: Props) {
  const { isReady, isPaused, hasEnded } = usePlayerContext().state;
  const layer = useRef<HTMLDivElement>(null);
  // Whoever pauses may look for a place, or read.
  useKeptControls(isReady && (isPaused || hasEnded));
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

/** The place of the controls: over the picture, in the player's own element, which may fill the screen. */
export function ControlsLayer(props: Props) {
  const root = usePlayerContext().controls.getRootElement();
  return root ? createPortal(<Layer {...props} />, root) : null;
}
