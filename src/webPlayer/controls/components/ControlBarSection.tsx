/*
 * Groups controls within the control bar and marks the group with a class for its position.
 */
import type { ReactNode } from 'react';
import { css } from '../helpers/css';

export const ControlBarSectionPosition = { MAIN: 0, LEFT: 1, RIGHT: 2 } as const;

const modifiers: Record<number, string> = {
  [ControlBarSectionPosition.MAIN]: 'main',
  [ControlBarSectionPosition.LEFT]: 'left',
  [ControlBarSectionPosition.RIGHT]: 'right',
};

interface Props {
  position?: number;
  children?: ReactNode;
}

export function ControlBarSection({ position = -1, children }: Props) {
  // The default of -1, like other unknown positions, has no modifier, so the section gets just the
  // base class.
  const modifier = modifiers[position];
  return (
    <div
      className={css('tk-control-bar__section', modifier && `tk-control-bar__section--${modifier}`)}
    >
      {children}
    </div>
  );
}
