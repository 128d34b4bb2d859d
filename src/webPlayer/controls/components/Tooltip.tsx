import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { sameNames } from '../../../foundation/sameNames';
import type { Player } from '../../engine/core/Player';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';
import { updateStyle } from '../helpers/updateStyle';

export const TooltipPosition = sameNames('TOP', 'RIGHT', 'BOTTOM', 'LEFT');

const modifiers: Record<string, string> = {
  [TooltipPosition.RIGHT]: 'right',
  [TooltipPosition.BOTTOM]: 'bottom',
  [TooltipPosition.LEFT]: 'left',
};

/** What is left between a label and the edge of the player. */
const MARGIN = '3px';

function keepInside(label: Element, root: Element) {
  const [own, around] = [label.getBoundingClientRect(), root.getBoundingClientRect()];
  const [left, right] = [around.left >= own.left, around.right <= own.right];
  if (left) return { left: MARGIN, right: 'auto', transform: 'none' };
  return right ? { left: 'auto', right: MARGIN, transform: 'none' } : {};
}

interface Props {
  label?: string;
  /** On which side of the children the label stands. */
  position?: string;
  /** Its edges are as far as the label goes. */
  player?: Player;
  isHidden?: boolean;
  children?: ReactNode;
}

/** Explains what it holds. */
export function Tooltip({
  label,
  position = TooltipPosition.TOP,
  player,
  isHidden,
  children,
}: Props) {
  const text = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them moves the label
  useLayoutEffect(() => {
    const root = player?.getRootElement();
    if (text.current && root) updateStyle(text.current, keepInside(text.current, root));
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
