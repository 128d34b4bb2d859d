import type { ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

interface Props {
  children?: ReactNode;
  isOverlayActive?: boolean;
}

/** Moves the status of an advertisement break up while the controls are displayed below it. */
export const BreakStatusContainer = ({ children, isOverlayActive }: Props) => (
  <div
    className={css('tk-break-status-container', {
      'tk-break-status-container__overlay-active': isOverlayActive,
    })}
  >
    {children}
  </div>
);

export const ConnectedBreakStatusContainer = (props: Props) => (
  <BreakStatusContainer isOverlayActive={usePlayerContext().state.isOverlayActive} {...props} />
);
