import { memo, type ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

interface Props {
  className?: string;
  ready?: boolean;
  children?: ReactNode;
}

/** Empty but for its shade until there is something to control. */
export const ControlBar = memo(({ className, ready, children }: Props) => (
  <div className={css('tk-control-bar', className)}>
    <div className="tk-control-bar__gradient" />
    {ready && children}
  </div>
));

export const ConnectedControlBar = (props: Props) => (
  <ControlBar ready={usePlayerContext().state.isReady} {...props} />
);
