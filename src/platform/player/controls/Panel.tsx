import './panels.css';
import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { coverOthers, focusedElement, takeFocus } from '../../focusEngine';
import { absorbBackKey, onBackKey } from '../../remote';

interface Props {
  className: string;
  /** The selector of what has the focus at first. */
  first: string;
  onClose(): void;
  children: ReactNode;
}

/** Stands in place of the other controls until the back key closes it. */
export function Panel({ className, first, onClose, children }: Props) {
  const panel = useRef<HTMLDivElement>(null);
  const enter = useEffectEvent((element: HTMLElement) => {
    const opener = focusedElement();
    const uncover = coverOthers(element);
    const target = element.querySelector<HTMLElement>(first);
    if (target) takeFocus(target);
    const leaveBackKey = onBackKey(() => {
      // It gets the focus as soon as nothing covers it.
      if (opener) takeFocus(opener);
      absorbBackKey();
      onClose();
      return true;
    });
    return () => {
      leaveBackKey();
      uncover();
    };
  });
  useLayoutEffect(() => (panel.current ? enter(panel.current) : undefined), []);

  return (
    <div ref={panel} className={`player-panel ${className}`} role="dialog">
      {children}
    </div>
  );
}
