import './panels.css';
import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { openPanel } from './openPanel';

interface Props {
  className: string;
  /** Accessible name of the panel. */
  label: string;
  /** CSS selector of the control that has the focus at first. */
  initialFocus: string;
  onClose(): void;
  children: ReactNode;
}

/** A menu that is displayed instead of the other controls. The back key closes it. */
export function Panel({ className, label, initialFocus, onClose, children }: Props) {
  const panel = useRef<HTMLDivElement>(null);
  const close = useEffectEvent(onClose);
  const open = useEffectEvent((element: HTMLElement) =>
    openPanel(element, element.querySelector<HTMLElement>(initialFocus), () => close()),
  );
  useLayoutEffect(() => (panel.current ? open(panel.current) : undefined), []);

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
