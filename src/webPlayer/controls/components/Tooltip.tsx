import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { stringEnum } from '../../../foundation/stringEnum';
import type { Player } from '../../engine/core/Player';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';
import { updateStyle } from '../helpers/updateStyle';

export const TooltipPosition = stringEnum('TOP', 'RIGHT', 'BOTTOM', 'LEFT');

const modifiers: Record<string, string> = {
  [TooltipPosition.RIGHT]: 'right',
  [TooltipPosition.BOTTOM]: 'bottom',
  [TooltipPosition.LEFT]: 'left',
};

/**
 * Distance of the label from the edge of the player, if the label had to be moved inside the player.
 */
const MARGIN = '3px';

function moveInside(label: Element, root: Element) {
  const [labelBox, rootBox] = [label.getBoundingClientRect(), root.getBoundingClientRect()];
  const [isBeyondLeft, isBeyondRight] = [
    rootBox.left >= labelBox.left,
    rootBox.right <= labelBox.right,
  ];
  if (isBeyondLeft) return { left: MARGIN, right: 'auto', transform: 'none' };
  return isBeyondRight ? { left: 'auto', right: MARGIN, transform: 'none' } : {};
}

interface Props {
  label?: string;
  /** Side on which the label is displayed, such as "TOP". */
  position?: string;
  /** The player whose edges the label must not cross. */
  player?: Player;
  isHidden?: boolean;
  children?: ReactNode;
}

/** Displays a label next to its children, and keeps the label inside the player. */
export function Tooltip({
  label,
  position = TooltipPosition.TOP,
  player,
  isHidden,
  children,
}: Props) {
  const text = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them changes the position of the label
  useLayoutEffect(() => {
    const root = player?.getRootElement();
    if (text.current && root) updateStyle(text.current, moveInside(text.current, root));
  }, [player, position, isHidden]);

  if (isHidden) return null;
  return (
    <div className={css('tk-tooltip', `tk-tooltip--${modifiers[position] ?? 'top'}`)}>
      <div ref={text} className="tk-tooltip__label">
        {label}
      </div>
      <div>{children}</div>
    </div>
  );
}

export const ConnectedTooltip = (props: Props) => (
  <Tooltip player={usePlayerContext().player} {...props} />
);
