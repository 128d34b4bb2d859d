import { Button as ClientButton } from '../components/Button';
import { BackgroundColor } from '../components/buttonColors';
import type { ValueOf } from '../foundation/stringEnum';

export const ButtonTypeClassName = {
  PRIMARY: 'btn--primary',
  SECONDARY: 'btn--secondary',
  TEXT: 'btn--text',
  PRIMARY_ICON: 'btn--primary btn--with-icon',
  SECONDARY_ICON: 'btn--secondary btn--with-icon',
  TEXT_ICON: 'btn--text btn--with-icon',
} as const;

interface Props {
  className?: ValueOf<typeof ButtonTypeClassName>;
  onClick?: () => void;
  smallMode?: boolean;
  /** Text of the button, which is also its accessibility label. */
  'aria-label'?: string;
}

const { PRIMARY, SECONDARY } = ButtonTypeClassName;

/** The client's button, with the props that cards for live channels use, such as `onClick`. */
function UIButtons({ className, onClick, smallMode, 'aria-label': text }: Props) {
  const isFilled = className === PRIMARY || className === SECONDARY;
  return (
    <ClientButton
      backgroundColor={isFilled ? BackgroundColor.TRANSLUCENT : undefined}
      forceFocus={className === PRIMARY}
      text={text}
      onPress={onClick}
      size={smallMode ? 'small' : undefined}
      disableZoom
    />
  );
}

export { UIButtons as Button };
