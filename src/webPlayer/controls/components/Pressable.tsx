import { type ComponentPropsWithRef, useId } from 'react';

export interface PressableProps extends ComponentPropsWithRef<'button'> {
  /** Tells it apart from the other controls of the page. */
  focusKey?: string;
  /** Says what it does, and is read beneath it while the viewer is there. */
  label?: string;
  /** It stays where it is, but does nothing and is left out by the arrows. */
  isDisabled?: boolean;
}

/** What the viewer presses: with the pointer, or once the arrows have led there. */
export function Pressable({
  focusKey,
  label,
  isDisabled,
  onClick,
  children,
  ...others
}: PressableProps) {
  const id = useId();
  return (
    <button
      type="button"
      data-focus-key={focusKey ?? `PLAYER_CONTROL_${id}`}
      aria-label={label}
      aria-disabled={isDisabled}
      onClick={isDisabled ? undefined : onClick}
      {...others}
    >
      {children}
      {label && (
        <span className="tk-caption" aria-hidden="true">
          {label}
        </span>
      )}
    </button>
  );
}
