import type { ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

interface Props {
  children?: ReactNode;
  isOverlayActive?: boolean;
}

/**
 * Contains the status of an advertisement break, such as "Ad 2 of 3". The status is displayed at the
 * bottom of the video or, while the control bar is visible, above this bar.
 */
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
