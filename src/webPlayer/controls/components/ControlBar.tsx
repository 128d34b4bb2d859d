import { memo, type ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

interface Props {
  className?: string;
  ready?: boolean;
  children?: ReactNode;
}

/** The bar at the bottom of the player. Its controls are rendered once the player is ready. */
export const ControlBar = memo(({ className, ready, children }: Props) => (
  <div className={css('tk-control-bar', className)}>
    <div className="tk-control-bar__gradient" />
    {ready && children}
  </div>
));

export const ConnectedControlBar = (props: Props) => (
  <ControlBar ready={usePlayerContext().state.isReady} {...props} />
);
