import './panels.css';
import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { openPanel } from './openPanel';

interface Props {
  className: string;
  /** Names it. */
  label: string;
  /** The selector of what has the focus at first. */
  first: string;
  onClose(): void;
  children: ReactNode;
}

/** Stands in place of the other controls until the back key closes it. */
export function Panel({ className, label, first, onClose, children }: Props) {
  const panel = useRef<HTMLDivElement>(null);
  const close = useEffectEvent(onClose);
  const enter = useEffectEvent((element: HTMLElement) =>
    openPanel(element, element.querySelector<HTMLElement>(first), () => close()),
  );
  useLayoutEffect(() => (panel.current ? enter(panel.current) : undefined), []);

  return (
    <div
      ref={panel}
      className={`player-panel ${className}`}
      role="dialog"
      aria-modal="true"
      aria-label={label}
    >
      {children}
    </div>
  );
}
