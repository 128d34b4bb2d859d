import type { ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';
import { isWithoutPicture } from './Poster';

interface Props {
  isActive?: boolean;
  children?: ReactNode;
}

export const TopBar = ({ isActive, children }: Props) =>
  children && (
    <div className={css('tk-top-bar', isActive && 'tk-top-bar--active')}>
      <div className="tk-top-bar__gradient" />
      {children}
    </div>
  );

/**
 * The bar at the top of the poster, for example with a title. It is displayed while the player displays
 * no video.
 */
export const ConnectedTopBar = (props: Props) => (
  <TopBar isActive={isWithoutPicture(usePlayerContext().state)} {...props} />
);
