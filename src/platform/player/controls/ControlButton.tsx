import { Icon, type IconName } from './Icon';

interface Props {
  focusKey: string;
  icon: IconName;
  /** Name of the button. It is displayed below the button while the button has the focus. */
  label: string;
  isDisabled?: boolean;
  isPressed?: boolean;
  onPress?(): void;
}

export function ControlButton(props: Props) {
  const { focusKey, icon, label, isDisabled = false, isPressed, onPress } = props;
  return (
    <button
      type="button"
      className="player-button"
      data-focus-key={focusKey}
      aria-label={label}
      aria-disabled={isDisabled}
      aria-pressed={isPressed}
      onClick={isDisabled ? undefined : onPress}
    >
      <Icon name={icon} />
      <span aria-hidden="true">{label}</span>
    </button>
  );
}
