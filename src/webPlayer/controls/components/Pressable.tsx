import { type ComponentPropsWithRef, useId } from 'react';

export interface PressableProps extends ComponentPropsWithRef<'button'> {
  /** Identifies the button for the focus engine. Must be unique on the page. */
  focusKey?: string;
  /**
   * Name of the button. It is displayed below the button while the button has the focus or is under the
   * pointer.
   */
  label?: string;
  /** Whether presses have no effect. The button stays visible, but the arrow keys skip it. */
  isDisabled?: boolean;
}

/** A button that can be pressed with the remote and with the pointer. */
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
