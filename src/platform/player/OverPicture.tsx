import './overPicture.css';
import type { ReactNode } from 'react';

/**
 * Lies over the picture of the player before it, and leaves the controls free while they are seen.
 * Neither the remote nor a pointer finds it.
 */
export const OverPicture = ({ children }: { children: ReactNode }) => (
  <div className="player-over">{children}</div>
);
