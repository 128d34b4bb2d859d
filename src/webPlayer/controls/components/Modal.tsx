/*
 * Renders a box with an optional icon, title, description, button and footer, in this order. It
 * keeps no state: the caller hides it with `isActive` or by no longer rendering it, as
 * `InstantReplayTitle` does when its timer ends.
 */
import type { ReactNode } from 'react';
import { css } from '../helpers/css';
import { Pressable } from './Pressable';

export interface ModalProps {
  className?: string;
  icon?: ReactNode;
  isActive?: boolean;
  /** A string is rendered as a heading. */
  title?: ReactNode;
  description?: ReactNode;
  footer?: ReactNode;
  /**
   * A press only calls `onClick`. The message stays until the caller removes it.
   */
  button?: { title: string; onClick: () => void };
}

/** A message over the video, for example while the video is playing on another device. */
export function Modal({
  className,
  icon,
  isActive = true,
  title,
  description,
  footer,
  button,
}: ModalProps) {
  if (!isActive) return null;
  // Any other title is inserted as it is, without the wrapper and the heading, so it has to bring
  // its own markup.
  const isText = typeof title === 'string';
  return (
    <div className={css('tk-modal', className)}>
      <div className="tk-modal__content">
        {icon && <div className="tk-modal__icon">{icon}</div>}
        {isText ? (
          <div className="tk-modal__title">
            <h2>{title}</h2>
          </div>
        ) : (
          title
        )}
        {description && <div className="tk-modal__description">{description}</div>}
        {button && (
          <Pressable className="tk-modal__button" onClick={button.onClick}>
            {button.title}
          </Pressable>
        )}
        {footer && <div className="tk-modal__footer">{footer}</div>}
      </div>
    </div>
  );
}
