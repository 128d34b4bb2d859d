import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { DialogView } from './DialogView';
import { textDirection } from './textDirection';

/** How long a panel takes to come and to go, in milliseconds. */
export const PANEL_TIME = 400;

interface Props {
  isOpen: boolean;
  /** Comes from where a line ends; else it only fades. */
  isSliding: boolean;
  /** Names the panel, where no title in it does. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Comes in when it is first drawn and goes once it is closed, moved by the graphics processor alone. */
export const PanelView = ({ isOpen, isSliding, label, style, children }: Props) => (
  <DialogView
    aria-modal={isOpen}
    accessibilityLabel={label}
    style={[style, styles.moving, styles[motionOf(isOpen, isSliding)]]}
  >
    {children}
  </DialogView>
);

const motionOf = (isOpen: boolean, isSliding: boolean) =>
  isOpen ? (isSliding ? 'slidingIn' : 'fadingIn') : isSliding ? 'slidingOut' : 'fadingOut';

const shown = { opacity: 1, transform: 'translateX(0)' };
const hidden = { opacity: 0, transform: 'translateX(0)' };
const aside = { opacity: 0, transform: `translateX(${textDirection.isRightToLeft ? -100 : 100}%)` };

const styles = StyleSheet.create({
  moving: {
    animationDuration: `${PANEL_TIME}ms`,
    animationTimingFunction: 'cubic-bezier(0.2, 0.8, 0.3, 1)',
    animationFillMode: 'both',
  } as ViewStyle,
  slidingIn: { animationKeyframes: { from: aside, to: shown } } as ViewStyle,
  slidingOut: { animationKeyframes: { from: shown, to: aside } } as ViewStyle,
  fadingIn: { animationKeyframes: { from: hidden, to: shown } } as ViewStyle,
  fadingOut: { animationKeyframes: { from: shown, to: hidden } } as ViewStyle,
});
